import type { BookingAppointment } from '@/shared/bookings';
import { Tappable } from '@/ui/Tappable';

import { when } from '../format';
import { BookingsCard, Muted, Strong } from '../kit';

type Props = { appointments: BookingAppointment[]; onChoose: (appointment: BookingAppointment) => void };

export const AppointmentList = ({ appointments, onChoose }: Props) =>
  appointments.map((appointment) => {
    const { id, serviceName, startAt, guestName, staffName, locationLabel } = appointment;
    return (
      <Tappable
        key={id}
        label={`${serviceName}, ${guestName}`}
        description={[when(startAt), staffName, locationLabel]}
        onPress={() => onChoose(appointment)}
      >
        <BookingsCard>
          <Strong>{serviceName}</Strong>
          <Muted>
            {when(startAt)} · {guestName}
          </Muted>
          <Muted>
            {staffName} · {locationLabel}
          </Muted>
        </BookingsCard>
      </Tappable>
    );
  });
