import type { BookingWeek } from '@/shared/bookings';

import { deposits } from '../format';
import { BookingsCard, Muted, Strong } from '../kit';

const NO_HINT = 'No past no-show is tied to this week’s guests. SMS stays on the reminder step and is not sent.';

export function WeekCard({ week }: { week?: BookingWeek }) {
  const { booked = '—', noShows = '—', utilisation, hint } = week ?? {};
  return (
    <BookingsCard>
      <Strong role="heading">This week</Strong>
      <Muted>Booked {booked}</Muted>
      <Muted>No-shows {noShows}</Muted>
      <Muted>Deposits recorded {week ? deposits(week) : '—'}</Muted>
      <Muted>Utilisation {utilisation == null ? '—' : `${utilisation}%`}</Muted>
      <Strong role="heading">Smart reminder</Strong>
      <Muted>{week ? hint || NO_HINT : '—'}</Muted>
    </BookingsCard>
  );
}
