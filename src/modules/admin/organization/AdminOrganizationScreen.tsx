import { AdminPage } from '../kit';
import { CategoryPanel } from './CategoryPanel';
import { Identity } from './Identity';
import { ProfilePanel } from './ProfilePanel';
import { Stats } from './Stats';
import { useOrganization } from './useOrganization';

export function AdminOrganizationScreen() {
  const { data: overview, change, ...loaded } = useOrganization();
  return (
    <AdminPage title="Organization" loaded={loaded}>
      {overview && (
        <>
          <Identity {...overview} />
          <Stats stats={overview.stats} />
          <ProfilePanel {...overview} onSaved={(organization) => change({ organization })} />
        </>
      )}
      <CategoryPanel categories={overview?.categories} people={overview?.people} onChange={change} />
    </AdminPage>
  );
}
