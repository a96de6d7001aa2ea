/*
 * Checks the calendar through signed-in clients against a test server: who is invited and told,
 * who may change or answer, which events a stretch of time lists, and what a follower sees. Three
 * members play the parts, with Nora as the organiser in most tests. Events are set in March 2040,
 * and the helpers read back titles from calendars and subjects from inboxes, so that a test looks
 * at what each person would find.
 */
import { randomUUID } from 'node:crypto';

import { expect, test } from 'vitest';

import { goingOnFrom, havingSeen } from '@/api/goesOnFrom';

import { users } from '../core/session';
import { personAt } from '../demo/people';
import { refusal, signIn } from '../testing/client';
import { testServer } from '../testing/testServer';

const server = await testServer();
/**
 * Without an address, signIn gives the member who appears below as Nora Wickford.
 */
const nora = await signIn(server);
const theo = await signIn(server, 'theo@wickford.test');
const jun = await signIn(server, 'jun@wickford.test');

const THEO = { email: 'theo@wickford.test' };
const JUN = { email: 'jun@wickford.test' };
const shoot = {
  title: 'Shoot',
  startAt: '2040-03-04T10:00:00.000Z',
  endAt: '2040-03-04T11:00:00.000Z',
  timezone: 'Europe/Paris',
};
/**
 * The last millisecond is the end because listing includes both ends: midnight would also take in
 * an event that begins with the next day.
 */
const DAY = { from: '2040-03-04T00:00:00.000Z', to: '2040-03-04T23:59:59.999Z' };

const titles = async (person: typeof nora, criteria: object = DAY) =>
  (await person.listCalendarEvents(criteria)).events.map(({ title }) => title);
/**
 * Only letters about the shoot are kept, and they are sorted, so the expected lists below are in
 * alphabetical order and do not show which letter came first.
 */
const letters = async (person: typeof nora) => {
  const { messages } = await person.listMail('inbox');
  return messages.flatMap(({ subject }) => (subject?.includes(shoot.title) ? subject : [])).sort();
};

test('people hear of an event, of what changes in it, and of its end', async () => {
  const event = await nora.createCalendarEvent({ ...shoot, attendees: [THEO] });
  expect([await titles(theo), await titles(jun)]).toEqual([[shoot.title], []]);
  const [letter] = (await theo.listMail('inbox')).messages;
  // The event is stored as 10:00 to 11:00 UTC. Paris is an hour ahead in early March, so the
  // letter says 11:00 to 12:00.
  expect(letter?.snippet).toContain('When Sunday, 4 March 2040, 11:00 – 12:00 · Europe/Paris');

  await theo.rsvpCalendarEvent(event.id, { status: 'accepted' });
  const moved = {
    startAt: '2040-03-04T13:00:00Z',
    endAt: '2040-03-04T14:00:00Z',
    attendees: [JUN, { email: 'THEO@wickford.test' }],
  };
  // Theo's address comes in capitals here and must still match the attendee who is already there,
  // or he would be invited a second time. Jun stands before him because guests keep the order in
  // which they are sent.
  const { attendees, startAt } = await nora.updateCalendarEvent(event.id, moved);
  expect(startAt).toBe('2040-03-04T13:00:00.000Z');
  expect(attendees.map(({ name, rsvp }) => [name, rsvp])).toEqual([
    ['Nora Wickford', 'accepted'],
    ['Jun Takeda', 'pending'],
    ['Theo Lindqvist', 'pending'], // What he has accepted was another time.
  ]);
  // A new colour or zone brings no letter: below, Theo has one about a change, from the move, and
  // Jun has none.
  await nora.updateCalendarEvent(event.id, { color: '#ff0000', timezone: 'Europe/London' });
  // Theo is dropped before the event is deleted, so he hears that he is no longer invited, and the
  // cancellation reaches Jun alone.
  await nora.updateCalendarEvent(event.id, { attendees: [JUN] });
  await nora.deleteCalendarEvent(event.id);
  expect(await letters(theo)).toEqual(['Changed: Shoot', 'Invitation: Shoot', 'You are no longer invited: Shoot']);
  expect(await letters(jun)).toEqual(['Cancelled: Shoot', 'Invitation: Shoot']);
  expect(await titles(jun)).toEqual([]);
});

test('a group that is invited brings its people, who find the event in their calendars', async () => {
  const memberUserIds = [(await jun.me()).id, (await nora.me()).id];
  const [{ id: domainId } = { id: '' }] = await nora.adminListDomains();
  const group = { name: 'Workshop', localPart: 'workshop', domainId, memberUserIds };
  const { email } = await nora.adminCreateMailGroup(group);
  const { id, attendees } = await nora.createCalendarEvent({ ...shoot, attendees: [{ email }] });
  // Nora is in the group as well, but her address is taken out of the guests and she is put first
  // as organiser, so she is listed once.
  expect(attendees.map(({ name }) => name)).toEqual(['Nora Wickford', 'Jun Takeda']);
  expect(await titles(jun)).toEqual([shoot.title]);
  await nora.deleteCalendarEvent(id);
});

test('an event stays open to changes and copies after a large group was invited', async () => {
  const { id: _, ...somebody } = personAt(server.org, 'Theo');
  // Each colleague is a copy of Theo with an id and address of their own. The address has to
  // differ, as attendees are told apart by it.
  const people = Array.from({ length: 300 }, (_, at) =>
    users(server.org).put({ ...somebody, id: randomUUID(), email: `packer${at}@wickford.test` }),
  );
  const [{ id: domainId } = { id: '' }] = await nora.adminListDomains();
  const group = { name: 'Packers', localPart: 'packers', domainId, memberUserIds: people.map(({ id }) => id) };
  const { email } = await nora.adminCreateMailGroup(group);
  const { id, attendees } = await nora.createCalendarEvent({ ...shoot, attendees: [{ email }] });
  // The event has 301 attendees, Nora and 300 guests. Cutting off the first two removes her and
  // one guest, which leaves 299. Saving puts the organiser back, hence the 300 below.
  const fewer = { ...shoot, attendees: attendees.slice(2) };
  expect((await nora.updateCalendarEvent(id, fewer)).attendees).toHaveLength(300);
  expect((await nora.createCalendarEvent(fewer)).attendees).toHaveLength(300);
});

test('only the organiser changes an event, and only who is invited answers', async () => {
  const { id } = await nora.createCalendarEvent({ ...shoot, attendees: [THEO] });
  const refused = 'Only the organizer can change or delete this event.';
  expect(await refusal(theo.updateCalendarEvent(id, { title: 'Mine' }))).toBe(refused);
  const seen = { startAt: '2027-01-01T09:00:00.000Z' }; // Nobody is sent to look at a change, only to read that they may not.
  expect(await refusal(theo.deleteCalendarEvent(id, seen))).toBe(refused);
  // The answer claims to have seen a start in 2027, which is not the event's. Jun is still told
  // that he is not invited, because answerInvitation looks for him among the guests before it
  // compares the times.
  const answer = havingSeen(seen, { status: 'accepted' as const });
  expect(await refusal(jun.rsvpCalendarEvent(id, answer))).toBe('You are not invited to this event.');
  await nora.deleteCalendarEvent(id);
});

// Both ends of the day count as touching it, so an event that ends exactly at its first moment is
// listed. In the last row the end lies before the start; it is moved to the start, 09:00 on the
// day itself, and the event is found there.
test.each([
  ['touches the day', '2040-03-03T22:00:00Z', '2040-03-04T00:00:00Z', true],
  ['is over before it', '2040-03-03T22:00:00Z', '2040-03-03T23:59:00Z', false],
  ['begins after it', '2040-03-05T00:00:00Z', '2040-03-05T01:00:00Z', false],
  ['has no real end', '2040-03-04T09:00:00Z', '2040-03-03T09:00:00Z', true],
])('an event that %s', async (_, startAt, endAt, isListed) => {
  const { id } = await nora.createCalendarEvent({ title: 'Short', startAt, endAt });
  expect((await titles(nora)).length > 0).toBe(isListed);
  await nora.deleteCalendarEvent(id);
});

test('an event that is moved on two devices lasts as long as on one of them', async () => {
  const event = await nora.createCalendarEvent(shoot);
  const { startAt, endAt } = event;
  const nextDay = { startAt: '2040-03-05T10:00:00.000Z', endAt: '2040-03-05T11:00:00.000Z' };
  const newest = await nora.updateCalendarEvent(event.id, nextDay);
  // She has read of the new start, and keeps her own. The end is as she has found it.
  const earlier = { startAt: '2040-03-04T09:30:00.000Z', endAt };
  // Merged field by field, her start on 4 March at 09:30 would meet the saved end on 5 March at
  // 11:00, and the event would last over 25 hours. Her times do not overlap the saved ones, so
  // timesOf takes both of hers: 09:30 to 11:00.
  const kept = goingOnFrom({ startAt: newest.startAt, endAt }, earlier);
  expect(await nora.updateCalendarEvent(event.id, kept)).toMatchObject(earlier);

  const longer = { startAt, endAt: '2040-03-04T11:30:00.000Z' };
  const both = { startAt: earlier.startAt, endAt: longer.endAt };
  // Here the times overlap, so each field is merged by itself. The start of 09:30 saved before
  // stays, since this device has not touched the start, and its new end of 11:30 is added.
  expect(await nora.updateCalendarEvent(event.id, goingOnFrom({ startAt, endAt }, longer))).toMatchObject(both);
});

test('a followed calendar shows of private events only the time', async () => {
  const { id: userId } = await theo.me();
  await theo.createCalendarEvent({ ...shoot, title: 'Dentist', location: 'Café Müller', visibility: 'private' });
  // Asking for followed calendars shows nothing of Theo's until Nora has subscribed to his.
  expect(await titles(nora, { ...DAY, includeSubscribed: true })).toEqual([]);

  const { id } = await nora.subscribeCalendar({ targetUserId: userId });
  const { events } = await nora.listCalendarEvents({ ...DAY, includeSubscribed: true });
  expect(events).toMatchObject([{ title: 'Busy', location: null, organizerName: 'Theo Lindqvist' }]);
  // The search runs over the event as Nora sees it, titled Busy. If it ran over the stored words,
  // a hit would tell her what the title hides.
  expect(await titles(nora, { userId, q: 'dentist' })).toEqual([]);
  // Theo finds his own event by its place, and neither capitals nor accents have to match.
  expect(await titles(theo, { q: 'cafe muller' })).toEqual(['Dentist']);
  expect(await titles(nora)).toEqual([]);

  // A subscription that is switched off adds no events, even when followed calendars are asked
  // for.
  await nora.updateCalendarSubscription(id, { visible: false });
  expect(await titles(nora, { ...DAY, includeSubscribed: true })).toEqual([]);
  // The subscription is Nora's. Theo cannot end it, although it is his calendar that she follows.
  expect(await refusal(theo.unsubscribeCalendar(id))).toBe('You do not follow this calendar.');
});

test('a name finds colleagues before contacts, and each address once', async () => {
  await nora.syncOrgContacts();
  await nora.createContact({ firstName: 'Theodora', emails: [{ type: 'work', email: 'dora@lamps.test' }] });
  // The spaces around the name do not matter. The match also fixes the length and order of the
  // list, so a second entry for Theo or a contact placed before him would fail.
  expect(await nora.searchCalendarAttendees(' theo ')).toMatchObject([
    { name: 'Theo Lindqvist', source: 'directory' },
    { name: 'Theodora', source: 'contact', userId: null },
  ]);
  // Whoever searches is not offered to themselves, as the organiser takes part anyway.
  expect(await nora.searchCalendarAttendees('nora')).toEqual([]);
});
