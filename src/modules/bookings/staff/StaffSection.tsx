import { ErrorText, Muted } from '../kit';
import { useOffer } from '../useOffer';
import { StaffCard } from './StaffCard';

export function StaffSection() {
  const { services, staff, isLoaded, error, reload } = useOffer();
  return (
    <>
      <Muted>People come from Admin. This screen does not create logins.</Muted>
      <ErrorText loadError={error} />
      {isLoaded && staff.length === 0 && <Muted>No people yet.</Muted>}
      {staff.map((member) => (
        <StaffCard key={member.userId} member={member} services={services} onSaved={reload} />
      ))}
    </>
  );
}
