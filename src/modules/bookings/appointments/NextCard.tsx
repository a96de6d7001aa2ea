import type { BookingAppointment } from '@/shared/bookings';
import { useMinute } from '@/ui/loading/useToday';
import { Tappable } from '@/ui/Tappable';

import { when } from '../format';
import { BookingsCard, Muted, Strong } from '../kit';
import { nextOf } from './week';

type Props = { appointments: BookingAppointment[]; onChoose: (appointment: BookingAppointment) => void };

export function NextCard({ appointments, onChoose }: Props) {
  const next = nextOf(appointments, new Date(useMinute()));
  return (
    <BookingsCard>
      <Muted>Today's next</Muted>
      {next.length === 0 && <Strong>Nothing else confirmed this week.</Strong>}
      {next.map((appointment) => {
        const { id, serviceName, startAt, guestName } = appointment;
        return (
          <Tappable
            key={id}
            label={`Next: ${serviceName}, ${guestName}`}
            description={[when(startAt)]}
            onPress={() => onChoose(appointment)}
          >
            <Strong>{serviceName}</Strong>
            <Muted>
              {when(startAt)} · {guestName}
            </Muted>
          </Tappable>
        );
      })}
    </BookingsCard>
  );
}
