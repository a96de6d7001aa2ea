import { BOOKING_LIMITS_NOTE, type ReminderStep } from '@/shared';

import { onNewest } from '../core/newest';
import type { Org } from '../core/store';

type Settings = {
  id: 'own';
  steps: ReminderStep[];
  /** Whether somebody looks every now and then whom to write to. */
  passes?: boolean;
};
const kept = (org: Org) => org.records<Settings>('booking-reminders');

const step = (kind: ReminderStep['kind'], offsetMin: number, subject: string, body: string): ReminderStep => ({
  id: `${kind}${offsetMin}`,
  kind,
  channel: 'email',
  offsetMin,
  enabled: true,
  onlyPastNoShow: false,
  subject,
  body,
});

const STEPS: ReminderStep[] = [
  step(
    'confirmation',
    0,
    'Booked: {service}',
    'Hello {name},\n\n{service} is booked.\n\n{when}\n{where}\n\nSee you then!',
  ),
  step('reminder', -1440, 'Tomorrow: {service}', 'Hello {name},\n\nwe look forward to seeing you.\n\n{when}\n{where}'),
  {
    ...step('reminder', -120, 'Soon: {service}', 'Hello {name}, see you soon: {when}, {where}.'),
    channel: 'sms',
    enabled: false,
  },
  {
    ...step(
      'followup',
      60,
      'Thank you for coming',
      'Hello {name},\n\nthank you for your time. Just reply if anything is open.',
    ),
    enabled: false,
  },
];

export const reminderSettings = (org: Org): Settings => kept(org).find('own') ?? { id: 'own', steps: STEPS };

export const listReminders = (org: Org) => ({ steps: reminderSettings(org).steps, limitsNote: BOOKING_LIMITS_NOTE });

export const changeReminders = (org: Org, changes: Partial<Settings>) =>
  kept(org).put({ ...reminderSettings(org), ...changes });

export function saveReminders(org: Org, input: { steps: ReminderStep[] }) {
  const { steps } = onNewest(reminderSettings(org), input);
  return { steps: changeReminders(org, { steps }).steps };
}
