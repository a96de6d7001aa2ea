/*
 * Runs the meeting rooms through signed-in clients against a real test server, from making and
 * inviting to moving, ending and calling off. Most tests set up a room, change it or its calendar
 * event, and then look at what another person's lists, mail or join attempt say. They share one
 * server and one clock that can be moved forward, so rooms made earlier are still there later.
 * That is why lists are searched by title rather than compared whole.
 */
import { expect, test } from 'vitest';

import { phaseFromJoined } from '@/modules/meet/room/room';
import { HOUR } from '@/shared/basics/durations';

import { passTime } from '../core/clock';
import { refusal, signIn } from '../testing/client';
import { testServer } from '../testing/testServer';
import { attendances } from './attendance';

const server = await testServer();
const nora = await signIn(server);
const theo = await signIn(server, 'theo@wickford.test');
const jun = await signIn(server, 'jun@wickford.test');

/**
 * With the offset of two hours this is 08:00 to 09:00 in UTC, and 17:00 to 18:00 in Tokyo, which
 * the first test that uses it checks. The year lies so far ahead that moving the clock by hours
 * never brings the meeting near.
 */
const START = { startAt: '2040-03-04T10:00:00+02:00', endAt: '2040-03-04T11:00:00+02:00' };
const upcoming = async (person = nora) => (await person.listMeetRooms('upcoming')).map(({ title }) => title);

test('a meeting that is started at once is found by its code, and is not listed for ever', async () => {
  const room = await nora.createMeetRoom();
  expect(room).toMatchObject({ title: 'Meeting with Nora Wickford', status: 'open', scheduledStartAt: null });
  expect(room.code).toMatch(/^[a-z]{3}-[a-z]{4}-[a-z]{3}$/);
  // Codes are made of small letters, yet one typed in capitals finds the same room.
  expect(await theo.getMeetRoom(room.code.toUpperCase())).toMatchObject({ id: room.id, hostName: 'Nora Wickford' });
  expect(await refusal(theo.getMeetRoom('abc-defg-hij'))).toMatch('There is no meeting with this code.');

  expect(await upcoming()).toContain(room.title);
  // Looking a room up by its code, as happened above, does not put it into one's list.
  expect(await upcoming(theo)).not.toContain(room.title);
  // Durations are in milliseconds, so this is just past one hour, after which an empty meeting
  // without a schedule moves from the upcoming list to the recent one.
  passTime(HOUR + 1);
  expect(await upcoming()).not.toContain(room.title);
  expect((await nora.listMeetRooms('recent'))[0]).toMatchObject({ id: room.id });
});

test('a scheduled meeting stands in the calendars and the lists of everybody invited, who get a letter', async () => {
  const { id: theosId } = await theo.me();
  const people = { inviteUserIds: [theosId], inviteEmails: ['helen@lumen.test'] };
  await nora.scheduleMeet({ title: 'Prices', ...START, ...people, timezone: 'Asia/Tokyo' });

  const [room] = (await theo.listMeetRooms('upcoming')).filter(({ title }) => title === 'Prices');
  const { events } = await theo.listCalendarEvents({ from: START.startAt, to: START.endAt });
  const link = `${server.origin}${room?.joinPath}`;
  // The three attendees are the host, the invited colleague and the outside address. An array in
  // toMatchObject has to match in length too, so a missing or doubled attendee fails here.
  expect(events).toMatchObject([{ title: 'Prices', meetingLink: link, attendees: [{}, {}, {}] }]);
  expect(room).toMatchObject({
    status: 'scheduled',
    scheduledStartAt: '2040-03-04T08:00:00.000Z',
    calendarEventId: events[0]?.id,
  });
  const [letter] = (await theo.listMail('inbox')).messages;
  expect(letter?.snippet).toContain(link);
  expect(letter?.snippet).toContain('17:00 – 18:00 · Asia/Tokyo');
  expect(await upcoming(jun)).not.toContain('Prices');
  // Whoever is asked into the room alone has nothing in their calendar.
  await nora.inviteToMeet(room?.id ?? '', { userIds: [(await jun.me()).id] });
  const juns = (await jun.listMeetRooms('upcoming')).find(({ title }) => title === 'Prices');
  // The event's id depends on who looks: the attendee above was shown one for this same room.
  expect(juns).toMatchObject({ calendarEventId: null });
});

test('a room that the calendar asks for gets no second event', async () => {
  const times = { scheduledStartAt: START.startAt, scheduledEndAt: START.endAt };
  const room = await jun.createMeetRoom({ title: 'Dimmers', scheduled: true, ...times });
  expect(room.calendarEventId).toBeNull();
  // The link alone ties the event to the room: its path is the room's joinPath, and afterwards the
  // room carries the event's id.
  const { id } = await jun.createCalendarEvent({
    title: 'Dimmers',
    ...START,
    meetingLink: server.origin + room.joinPath,
  });
  expect(await jun.getMeetRoom(room.id)).toMatchObject({ calendarEventId: id });
});

test('a planned room follows its event, whichever address its people use', async () => {
  await nora.scheduleMeet({ title: 'Glazes', ...START, inviteUserIds: [(await theo.me()).id] });
  const find = async () => (await theo.listMeetRooms('upcoming')).find(({ title }) => title.startsWith('Glazes'));
  const eventId = (await find())?.calendarEventId ?? '';
  // Another origin with the same path, as on a local network. If rooms were recognized by the
  // whole address, this update would cut the room off from its event.
  const elsewhere = `http://192.168.0.7:4000${(await find())?.joinPath}`;
  const moved = { startAt: '2040-03-05T09:00:00.000Z', endAt: '2040-03-05T10:00:00.000Z' };
  await nora.updateCalendarEvent(eventId, { ...moved, title: 'Glazes again', meetingLink: elsewhere });
  expect(await find()).toMatchObject({
    title: 'Glazes again',
    scheduledStartAt: moved.startAt,
    calendarEventId: eventId,
  });

  await nora.createMeetRoom();
  // The room just made is the newest, yet a planned one comes first.
  expect((await nora.listMeetRooms('upcoming'))[0]?.status).toBe('scheduled');
  await nora.deleteCalendarEvent(eventId);
  expect(await find()).toBeUndefined();
});

test('a meeting that was rehearsed takes place, and one that is over does again where its event is moved', async () => {
  const inHours = (hours: number) => new Date(Date.now() + hours * HOUR).toISOString();
  const times = (from: number) => ({ startAt: inHours(from), endAt: inHours(from + 1) });
  await nora.scheduleMeet({ title: 'Premiere', ...times(1) });
  const planned = (await nora.listMeetRooms('upcoming')).find(({ title }) => title === 'Premiere');
  const { id = '', calendarEventId } = planned ?? {};
  const eventId = calendarEventId ?? '';
  const knock = async () => (await theo.joinMeet({ room: id })).status;
  const page = async () => (await fetch(server.origin + planned?.joinPath)).text();
  // The start is still an hour away, so ending the meeting now counts as a rehearsal and leaves
  // the room open.
  await nora.endMeet(id);
  expect(await knock()).toBe('joined');
  expect(await page()).toContain('You are invited');

  // The meeting was planned from one to two hours ahead, so this moves the clock into the middle
  // of it. Ending it now closes it.
  passTime(1.5 * HOUR);
  await nora.endMeet(id);
  // An edit that leaves the times alone must not open a finished meeting again. Moving the event a
  // day ahead, further down, does.
  await nora.updateCalendarEvent(eventId, { description: 'Well done.' });
  expect(await knock()).toBe('denied');
  expect(await page()).toContain('This meeting has ended.');
  await nora.updateCalendarEvent(eventId, times(24));
  expect(await knock()).toBe('joined');

  // Without its event the meeting is still there, such as for those who are in it.
  await nora.updateCalendarEvent(eventId, { meetingLink: null });
  expect(await knock()).toBe('joined');
  expect(await page()).toContain('You are invited');
  // Without an event there is no later start to keep the room open for, so this time ending it
  // takes effect at once, unlike the first time.
  await nora.endMeet(id);
  expect(await knock()).toBe('denied');
});

test('whoever is in a meeting when its event is called off goes on, and it is gone with them', async () => {
  await nora.scheduleMeet({ title: 'Enamels', ...START });
  const [room] = (await nora.listMeetRooms('upcoming')).filter(({ title }) => title === 'Enamels');
  const { id: roomId = '', calendarEventId } = room ?? {};
  const time = new Date().toISOString();
  // An attendance without leftAt counts as somebody being in the room. It is written straight into
  // the store, so no call has to take place.
  const nobody = { id: 'phone', roomId, call: '', userId: '', displayName: '', joinedAt: time, leftAt: null };
  attendances(server.org).put(nobody);
  await nora.deleteCalendarEvent(calendarEventId ?? '');
  expect(await nora.getMeetRoom(roomId)).toMatchObject({ status: 'live' });
  // The same id replaces the record instead of adding a second one, so the room is now empty. It
  // has lost its schedule with the event, but stays open until it is ended.
  attendances(server.org).put({ ...nobody, leftAt: time });
  expect(await nora.getMeetRoom(roomId)).toMatchObject({ status: 'open', scheduledStartAt: null });
  await nora.endMeet(roomId);
  expect(await upcoming()).not.toContain('Enamels');
});

test('a link to a meeting that was called off says so, and not that it has taken place', async () => {
  await nora.scheduleMeet({ title: 'Lacquers', ...START });
  const room = (await nora.listMeetRooms('upcoming')).find(({ title }) => title === 'Lacquers');
  await nora.deleteCalendarEvent(room?.calendarEventId ?? '');
  expect(await (await fetch(server.origin + room?.joinPath)).text()).toContain('This meeting was called off.');
  // A closed room does not make joining fail: the answer arrives with the status denied. So the
  // reason is read from it by the function that the client itself uses, and must agree with the
  // page.
  const refused = await theo.joinMeet({ room: room?.id ?? '' });
  expect(phaseFromJoined(refused).error).toBe('This meeting was called off.');
});

test('a meeting whose time is over does not hide the next one', async () => {
  const plan = (title: string, from: number, to: number) => {
    const [startAt, endAt] = [from, to].map((hours) => new Date(Date.now() + hours * HOUR).toISOString());
    return jun.scheduleMeet({ title, startAt: startAt ?? '', endAt: endAt ?? '' });
  };
  // From an hour ago until six minutes ago: over, but still listed.
  await plan('Before lunch', -1, -0.1);
  await plan('After lunch', 1, 2);
  const mine = (await upcoming(jun)).filter((title) => title.endsWith('lunch'));
  // The order matters here, so toEqual checks that the coming meeting stands before the one that
  // is over.
  expect(mine).toEqual(['After lunch', 'Before lunch']);
});

test('an invitation counts whom it reached, and puts the room into their list', async () => {
  const room = await nora.createMeetRoom({ title: 'Kiln' });
  const userIds = [(await jun.me()).id, 'nobody'];
  const emails = ['helen@lumen.test', 'june@wickford.test', 'pavel@wickford.test'];
  // Five are asked: one id and one address are reached, which makes two sent, and the other three
  // are listed as failed, ids before addresses.
  const result = await nora.inviteToMeet(room.id, { userIds, emails });
  // Whoever is disabled reads no mail.
  expect(result).toMatchObject({ sent: 2, failed: [{ id: 'nobody' }, { email: emails[1] }, { email: emails[2] }] });
  expect((await jun.listMail('inbox')).messages[0]?.snippet).toContain(room.code);
  expect(await upcoming(jun)).toContain('Kiln');
  await nora.endMeet(room.id);
  // The promise is not awaited here, since refusal takes it and gives back the message it was
  // rejected with.
  const late = nora.inviteToMeet(room.id, { emails: ['helen@lumen.test'] });
  expect(await refusal(late)).toBe('This meeting has ended, so nobody could join it.');
});

test('only hosts change a room, and only administrators how everybody meets', async () => {
  const { id } = await nora.createMeetRoom();
  expect(await refusal(theo.updateMeetRoom(id, { title: 'Mine' }))).toBe('Only the host can do this.');
  const { id: theosId } = await theo.me();
  await nora.updateMeetRoom(id, { coHostUserIds: [theosId] });
  // The same person was refused a moment ago, and being made a co-host is all that has changed.
  expect(await theo.updateMeetRoom(id, { title: 'Ours' })).toMatchObject({ title: 'Ours', coHostUserIds: [theosId] });

  const settings = { whoCanCreate: 'admins' } as const;
  expect(await refusal(theo.updateMeetSettings(settings))).toMatch('Only administrators');
  // One setting is sent, and the answer still holds the others, such as the retention period.
  expect(await nora.updateMeetSettings(settings)).toMatchObject({ ...settings, recordingRetentionDays: 90 });
  // Being co-host of a room gives no right to start new ones.
  expect(await refusal(theo.createMeetRoom())).toBe('Only administrators start meetings.');
  // The server is shared, so the setting is put back for tests that may follow.
  await nora.updateMeetSettings({ whoCanCreate: 'anyone' });
});
