/*
 * Keeps the reminder steps of an organisation in a single record, with built-in steps until
 * something is first saved. Reads go through reminderSettings, which also corrects an old step,
 * and changes are laid over its result, so steps and the passes flag can be saved apart without
 * losing each other.
 */
import { BOOKING_LIMITS_NOTE, type BookingReminders, isConfirmation, type ReminderStep } from '@/shared';

import { onNewest } from '../core/newest';
import type { Org } from '../core/store';

type Settings = {
  id: 'own';
  steps: ReminderStep[];
  /** Whether somebody looks every now and then whom to write to. */
  passes?: boolean;
};
const kept = (org: Org) => org.records<Settings>('booking-reminders');

/**
 * The id is made of kind and offset, such as reminder-1440. Appointments note it in sent, so a
 * default with a new offset counts as a step not yet sent.
 */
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

const A_DAY = 1440;

/**
 * Offsets are minutes from the start of the appointment, negative before it. The words in braces
 * are those that letters.ts fills in.
 */
const STEPS: ReminderStep[] = [
  step(
    'confirmation',
    0,
    'Booked: {service}',
    'Hello {name},\n\n{service} is booked.\n\n{when}\n{where}\n\nSee you then!',
  ),
  step('reminder', -A_DAY, 'Tomorrow: {service}', 'Hello {name},\n\nwe look forward to seeing you.\n\n{when}\n{where}'),
  {
    ...step('reminder', -120, 'Soon: {service}', 'Hello {name}, see you soon: {when}, {where}.'),
    channel: 'sms',
    enabled: false,
  },
  {
    ...step(
      'followup',
      A_DAY,
      'Thank you for coming',
      'Hello {name},\n\nthank you for your time. Just reply if anything is open.',
    ),
    enabled: false,
  },
];

/** The thanks used to come an hour after the start, and so during long appointments. */
const later = (one: ReminderStep) => (one.id === 'followup60' ? { ...one, offsetMin: A_DAY } : one);

/**
 * Moves followup60 to a day after the start but keeps its id, so appointments that have had it
 * don't get it twice. Reading stores nothing.
 */
export function reminderSettings(org: Org): Settings {
  const { steps, ...settings } = kept(org).find('own') ?? { id: 'own', steps: STEPS };
  return { ...settings, steps: steps.map(later) };
}

const isLaterMail = ({ channel, offsetMin, enabled }: ReminderStep) =>
  channel === 'email' && offsetMin !== 0 && enabled;

/** What bookings record and send, as the steps are now. */
export function limitsNote(org: Org) {
  // The replacements look for exact phrases of the note. If its wording changes, they must change
  // too, or the note stays as it is.
  const { steps } = reminderSettings(org);
  const note = steps.some(isConfirmation)
    ? BOOKING_LIMITS_NOTE
    : BOOKING_LIMITS_NOTE.replace('Email confirmation is sent', 'No email confirmation is sent');
  return steps.some(isLaterMail)
    ? note
    : note.replace('later email reminders send on a schedule', 'no email reminders are sent later');
}

export const listReminders = (org: Org): BookingReminders => ({
  steps: reminderSettings(org).steps,
  limitsNote: limitsNote(org),
});

/**
 * The first change stores the built-in steps as well, so later edits of STEPS no longer reach that
 * organisation.
 */
export const changeReminders = (org: Org, changes: Partial<Settings>) =>
  kept(org).put({ ...reminderSettings(org), ...changes });

export function saveReminders(org: Org, input: { steps: ReminderStep[] }) {
  const { steps } = onNewest(reminderSettings(org), input);
  changeReminders(org, { steps });
  return listReminders(org);
}
