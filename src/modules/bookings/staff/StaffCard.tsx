import { apiClient } from '@/api/client';
import type { BookingService, BookingStaffMember } from '@/shared/bookings';
import { SwitchRow } from '@/ui/forms/SwitchRow';

import { BookingsCard, BookingsField, ErrorText, Muted, Strong } from '../kit';
import { switched } from '../options';
import { useSaves } from '../useSaves';

type Props = { member: BookingStaffMember; services: BookingService[]; onSaved: () => Promise<unknown> };

export function StaffCard({ member, services, onSaved }: Props) {
  const { userId, name, email, utilisation, bookingsThisWeek, bookable, title, serviceIds } = member;
  const { values, error, type, save } = useSaves(userId, { bookable, title, serviceIds }, async (settings) => {
    await apiClient.bookingsUpdateStaff(userId, settings);
    await onSaved();
  });
  return (
    <BookingsCard label={name}>
      <Strong role="heading">{name}</Strong>
      <Muted>{email}</Muted>
      <Muted>
        Utilisation {utilisation}% · {bookingsThisWeek} this week
      </Muted>
      <BookingsField
        label="Role"
        value={values.title}
        onChangeText={(text) => type({ title: text })}
        onBlur={() => values.title !== title && save()}
      />
      <SwitchRow title="Bookable" value={values.bookable} onChange={(on) => save({ bookable: on })} />
      {services.map((service) => (
        <SwitchRow
          key={service.id}
          title={service.name}
          value={values.serviceIds.includes(service.id)}
          onChange={(on) => save({ serviceIds: switched(values.serviceIds, service.id, on) })}
        />
      ))}
      <ErrorText>{error}</ErrorText>
    </BookingsCard>
  );
}
