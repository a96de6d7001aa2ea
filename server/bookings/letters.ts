/*
 * Writes the emails that go to guests about their appointments. Steps with an offset of 0 go out
 * at once through confirm, which also starts the passes: a job that plans its own next run a
 * quarter of an hour ahead. A pass loads the appointments near enough to now, picks the steps that
 * are due and meant for them, writes, and notes the ids of those steps in sent, so that the next
 * pass leaves them out.
 */
import type { ReminderStep } from '@/shared';
import { DAY, HOUR, MINUTE } from '@/shared/basics/durations';
import { preWrapped } from '@/shared/basics/html';

import { organizationOf } from '../admin/organization';
import { callNote } from '../calendar/invitations';
import { isSwitchedOff } from '../core/access';
import { fromNow, now } from '../core/clock';
import { onDue } from '../core/jobs';
import { users } from '../core/session';
import type { Org } from '../core/store';
import { when } from '../core/when';
import { dayAt, knownZone } from '../core/zone';
import { deliverMail } from '../mail/mail';
import { type Appointment, appointments, hostOf } from './records';
import { changeReminders, reminderSettings } from './reminders';

/** Whether a guest has once not come. */
const hasMissed = (org: Org, { guestEmail }: Pick<Appointment, 'guestEmail'>) =>
  appointments(org).count({ guestEmail, status: 'no_show' }) > 0;

/**
 * Steps of other channels, such as sms, can stand in the settings but send nothing from here.
 */
const isMeant = (org: Org, appointment: Appointment, { channel, enabled, onlyPastNoShow }: ReminderStep) =>
  enabled && channel === 'email' && (!onlyPastNoShow || hasMissed(org, appointment));

/** Where the guest goes, or which link they follow. */
function placeOf(org: Org, { locationLabel, meetingLink, guestEmail }: Appointment) {
  if (!meetingLink) return locationLabel;
  const isColleague = users(org).count({ email: guestEmail }) > 0;
  const place = [locationLabel, meetingLink].filter(Boolean).join(': ');
  return `${place}${isColleague ? '' : `\n${callNote(org)}`}`;
}

/**
 * A word in braces that is not known stays as it is, so {phone} remains {phone}; a known but empty
 * one leaves nothing.
 */
const fill = (text: string, words: Record<string, string>) =>
  text.replace(/\{(\w+)\}/g, (whole, word) => words[word] ?? whole);

function writeToGuest(org: Org, appointment: Appointment, { subject, body }: ReminderStep) {
  const { guestName, guestEmail, serviceName, startAt, endAt, timezone, locationLabel } = appointment;
  // Here where is the label alone, which suits a subject. The body gets the longer placeOf, with
  // the link and its note.
  const words = {
    name: guestName,
    service: serviceName,
    when: when({ startAt, endAt, timezone, allDay: false }),
    where: locationLabel,
  };
  const letter = {
    to: [{ email: guestEmail, name: guestName }],
    subject: fill(subject || '{service}', words).slice(0, 255),
    body: preWrapped(fill(body, { ...words, where: placeOf(org, appointment) })),
  };
  deliverMail(org, { email: hostOf(org, appointment).email, name: organizationOf(org).name }, letter);
}

/** Writes what a guest gets at once. */
export function confirm(org: Org, appointment: Appointment) {
  for (const one of reminderSettings(org).steps)
    if (one.offsetMin === 0 && isMeant(org, appointment, one)) writeToGuest(org, appointment, one);
  startPasses(org);
}

/**
 * Names the job both where it is planned and where it is handled, so the two must agree.
 */
const PASS = 'booking reminders';
const inAQuarter = () => fromNow(15 * MINUTE);

/** From the first appointment on, an organisation looks every quarter of an hour whom it should write to. */
function startPasses(org: Org) {
  // The stored flag keeps a second chain of passes from starting with the next booking.
  if (reminderSettings(org).passes) return;
  changeReminders(org, { passes: true });
  org.schedule(PASS, inAQuarter(), {});
}

/** What reminds of tomorrow is wrong a day later, such as after an appointment has been moved to today. */
function isOutdated(timezone: string, due: number, time: number) {
  const zone = knownZone(timezone);
  // Due at 23:30, a reminder may still go at 00:15. At 00:45 it is over an hour late and on
  // another day, so it is dropped.
  return time > due + HOUR && dayAt(zone, time) !== dayAt(zone, due);
}

/** A step is due once, for a day. Who booked after its time, or has the appointment behind them, gets no reminder of it. */
function isDue({ startAt, createdAt, status, sent, timezone }: Appointment, { id, offsetMin }: ReminderStep) {
  const [time, start] = [now().getTime(), Date.parse(startAt)];
  // An offset of -1440 is due a day before the start, one of 1440 a day after it.
  const due = start + offsetMin * MINUTE;
  const isWanted =
    offsetMin < 0
      ? status === 'confirmed' && time < start && !isOutdated(timezone, due, time)
      : status === 'confirmed' || status === 'completed';
  // Booked 10 hours ahead, an appointment gets no step of -1440, which was due 14 hours before the
  // booking. A step more than a day late is given up.
  return isWanted && !sent.includes(id) && due > Date.parse(createdAt) && due <= time && time < due + DAY;
}

onDue(PASS, (org) => {
  // Comes before the return below: while bookings are switched off the chain must go on, since
  // startPasses would not start it again.
  org.schedule(PASS, inAQuarter(), {});
  if (isSwitchedOff(org, 'bookings')) return;
  const steps = reminderSettings(org).steps.filter(({ offsetMin }) => offsetMin !== 0);
  const reach = (offset: number) => fromNow(-offset * MINUTE).toISOString();
  const offsets = steps.map(({ offsetMin }) => offsetMin);
  // With offsets of -1440 and 1440 this reaches from 2880 minutes ago to 1441 ahead. The added
  // 1440 is the day that isDue allows for being late, and the zeros keep the range finite without
  // steps.
  const near = { from: reach(Math.max(0, ...offsets) + 1440), below: reach(Math.min(0, ...offsets) - 1) };
  for (const appointment of appointments(org).where({}, { by: 'startAt', ...near })) {
    const due = steps.filter((one) => isDue(appointment, one) && isMeant(org, appointment, one));
    for (const one of due) writeToGuest(org, appointment, one);
    // One write notes the steps that went out. Those not meant for this guest stay unnoted, so
    // they can still go if that changes in time.
    if (due.length > 0)
      appointments(org).put({ ...appointment, sent: [...appointment.sent, ...due.map(({ id }) => id)] });
  }
});
