import type { ReminderStep } from '@/shared/bookings';

function offsetText(minutes: number) {
  if (minutes === 0) return 'Immediately';
  return minutes < 0 ? `${-minutes} min before` : `${minutes} min after`;
}

export const stepTitle = ({ kind, offsetMin }: ReminderStep) => `${kind} · ${offsetText(offsetMin)}`;

const SAMPLES = { '{name}': 'there', '{service}': 'visit', '{when}': 'the booked time', '{where}': 'the location' };

/** What a guest would read of the first reminder by mail, or else of the first step. */
export function previewOf(steps: ReminderStep[]) {
  const step = steps.find(({ channel, kind }) => channel === 'email' && kind === 'reminder') ?? steps[0];
  const fill = (text: string) =>
    Object.entries(SAMPLES).reduce((filled, [word, sample]) => filled.replaceAll(word, sample), text);
  return { subject: step?.subject ?? '', body: fill(step?.body ?? '') };
}
