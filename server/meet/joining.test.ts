import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { connect } from 'node:net';

import { LeaveRequest_Action, SignalResponse } from '@livekit/protocol';
import { expect, test } from 'vitest';
import { WebSocket } from 'ws';

import { LIVEKIT_CLIENT, type MeetJoinResult } from '@/shared';
import { DAY, MINUTE } from '@/shared/basics/durations';

import { devDependencies } from '../../package.json';
import { passTime } from '../core/clock';
import { doDueJobs } from '../core/jobs';
import { refusal, signIn } from '../testing/client';
import { testServer } from '../testing/testServer';
import { keepRecording } from './recordings';

const server = await testServer();
const nora = await signIn(server);
const theo = await signIn(server, 'theo@wickford.test');
const jun = await signIn(server, 'jun@wickford.test');

/** Calls as a client does, without sound and pictures, until the service has answered; gives what it says. */
async function call({ livekitUrl, token }: MeetJoinResult, more = '') {
  const heard: SignalResponse['message'][] = [];
  const channel = new WebSocket(`${livekitUrl}/rtc?access_token=${token}${more}`);
  channel.on('message', (data: Buffer) => heard.push(SignalResponse.fromBinary(data).message));
  await new Promise((answered, fail) => channel.once('message', answered).on('error', fail));
  return { heard, channel, hangUp: () => channel.close() };
}

const statusOf = async (id: string) => (await nora.getMeetRoom(id)).status;

test('people wait until a host is in, and a room is live while somebody is', async () => {
  const { id, code } = await nora.createMeetRoom({ title: 'Fair', policy: { lobby: true } });
  const waiting = await theo.joinMeet({ room: code, displayName: 'Theo L.' });
  expect(waiting).toMatchObject({ status: 'waiting', role: 'waiting', token: '' });
  expect(await nora.getMeetRoom(id)).toMatchObject({ status: 'open', waiting: [{ displayName: 'Theo L.' }] });

  const host = await call(await nora.joinMeet({ room: id }));
  await expect.poll(() => statusOf(id)).toBe('live');
  const joined = await theo.joinMeet({ room: id });
  expect(joined).toMatchObject({ status: 'joined', role: 'participant', room: { waiting: [] } });
  const guest = await call(joined);
  await expect.poll(() => host.heard.at(-1)).toMatchObject({ case: 'update' });
  expect(guest.heard[0]).toMatchObject({ case: 'join', value: { otherParticipants: [{ name: 'Nora Wickford' }] } });

  host.hangUp();
  guest.hangUp();
  await expect.poll(() => statusOf(id)).toBe('open');
  expect(await nora.meetAttendance(id)).toMatchObject([{ displayName: 'Nora Wickford' }, {}]);
  expect((await theo.listMeetRooms('upcoming')).map((room) => room.id)).toContain(id);
});

test('a host lets people in or not, locks the room, and ends the meeting for everybody', async () => {
  const { id } = await nora.createMeetRoom({ policy: { lobby: true } });
  const [theosId, junsId] = [(await theo.me()).id, (await jun.me()).id];
  const status = async (person: typeof theo) => (await person.joinMeet({ room: id })).status;
  await nora.meetHostAction(id, { action: 'admit', targetUserId: theosId });
  await nora.meetHostAction(id, { action: 'deny', targetUserId: junsId });
  expect([await status(theo), await status(jun)]).toEqual(['joined', 'denied']);
  await nora.meetHostAction(id, { action: 'lock' });
  expect([await status(theo), await status(nora)]).toEqual(['denied', 'joined']);

  expect(await refusal(theo.meetHostAction(id, { action: 'end' }))).toBe('Only the host can do this.');
  const ticket = await nora.joinMeet({ room: id });
  const { heard } = await call(ticket);
  expect(await nora.meetHostAction(id, { action: 'end' })).toMatchObject({ status: 'ended' });
  await expect.poll(() => heard.at(-1)).toMatchObject({ case: 'leave' });
  await expect(call(ticket)).rejects.toThrow('401');
  expect(await status(nora)).toBe('denied');
});

test('whoever was removed stays out, with every ticket, and the groups close with the meeting', async () => {
  const [{ id: theosId }, { id: norasId }] = await Promise.all([theo.me(), nora.me()]);
  const { id } = await nora.createMeetRoom({ inviteUserIds: [theosId] });
  await nora.meetHostAction(id, { action: 'promote_cohost', targetUserId: theosId });
  expect(await refusal(theo.meetHostAction(id, { action: 'remove', targetUserId: norasId }))).toContain('the host');
  await theo.sendMeetChat(id, 'Hello');
  const ticket = await theo.joinMeet({ room: id });
  const [group] = (await nora.createMeetBreakouts(id, { count: 1, assignments: [[theosId]] })) as [{ id: string }];
  const groupTicket = await theo.meetBreakoutToken(id, group.id);
  await nora.meetHostAction(id, { action: 'remove', targetUserId: theosId });
  await expect(call(ticket)).rejects.toThrow('401');
  await expect(call(groupTicket)).rejects.toThrow('401');
  expect(await refusal(theo.listMeetChat(id))).toContain('Join the meeting');
  expect(await refusal(theo.meetHostAction(id, { action: 'admit', targetUserId: theosId }))).toContain('Only the host');
  expect(await refusal(theo.meetBreakoutToken(id, group.id))).toContain('has not let you into');
  expect(await refusal(theo.inviteToMeet(id, { userIds: [theosId] }))).toContain('Only people of this meeting');
  expect(await refusal(jun.inviteToMeet(id, { userIds: [(await jun.me()).id] }))).toContain('Only people of');

  await nora.meetHostAction(id, { action: 'end' });
  expect(await refusal(nora.meetBreakoutToken(id, group.id))).toBe('This meeting has ended.');
});

test('whoever is disabled leaves the call and comes back with no ticket', async () => {
  const maya = await signIn(server, 'maya@wickford.test');
  const { id } = await maya.me();
  const { id: led } = await maya.createMeetRoom({ policy: { lobby: true } });
  expect(await theo.joinMeet({ room: led })).toMatchObject({ status: 'waiting' });
  const ticket = await maya.joinMeet({ room: (await nora.createMeetRoom({ inviteUserIds: [id] })).id });
  const { heard } = await call(ticket);
  await nora.adminUpdateUser(id, { status: 'disabled' });
  await expect.poll(() => heard.at(-1)).toMatchObject({ case: 'leave' });
  await expect(call(ticket)).rejects.toThrow('401');
  expect(await theo.joinMeet({ room: led })).toMatchObject({ status: 'joined' }); // Without a host, nobody could let them in any more.
});

test('a call ends with the session that has opened it, and its ticket is dead', async () => {
  const [phone, laptop] = [await signIn(server, 'amara@wickford.test'), await signIn(server, 'amara@wickford.test')];
  const { id } = await nora.createMeetRoom();
  const ticket = await phone.joinMeet({ room: id });
  const { heard } = await call(ticket);
  await laptop.logout();
  expect((await nora.getMeetRoom(id)).status).toBe('live');
  await phone.logout();
  await expect.poll(() => heard.at(-1)).toMatchObject({ case: 'leave' });
  await expect(call(ticket)).rejects.toThrow('401');
});

test('a ticket opens neither a group that one was moved out of nor a meeting that was locked', async () => {
  const [{ id: theosId }, { id: junsId }] = await Promise.all([theo.me(), jun.me()]);
  const { id } = await nora.createMeetRoom();
  const [theos, juns] = [await theo.joinMeet({ room: id }), await jun.joinMeet({ room: id })];
  const assignments = [[theosId], [junsId]];
  const [first, second] = (await nora.createMeetBreakouts(id, { count: 2, assignments })) as { id: string }[];
  const groupTicket = await theo.meetBreakoutToken(id, first?.id ?? '');
  const inGroup = await call(groupTicket);
  await nora.moveMeetBreakout(id, { userId: theosId, breakoutRoomId: second?.id ?? '' });
  await expect.poll(() => inGroup.heard.at(-1)).toMatchObject({ case: 'leave' });
  await expect(call(groupTicket)).rejects.toThrow('401');

  await nora.meetHostAction(id, { action: 'lock' });
  await expect(call(juns)).rejects.toThrow('401');
  // Whoever was in a moment ago has lost their connection, and comes back.
  (await call(theos)).hangUp();
  await expect.poll(() => statusOf(id)).toBe('open');
  passTime(10 * MINUTE);
  await expect(call(theos)).rejects.toThrow('401');
  passTime();
});

test('the last place in a meeting is taken once, by whoever comes first', async () => {
  const { id } = await nora.createMeetRoom({ policy: { maxParticipants: 2 } });
  const host = await call(await nora.joinMeet({ room: id }));
  await expect.poll(() => statusOf(id)).toBe('live');
  const [theos, juns] = [await theo.joinMeet({ room: id }), await jun.joinMeet({ room: id })];
  const guest = await call(theos);
  await expect(call(juns)).rejects.toThrow('401');
  expect(await refusal(jun.joinMeet({ room: id }))).toBe('This meeting is full.');
  for (const { hangUp } of [host, guest]) hangUp();
});

test('only who holds a ticket of this server gets into a call', async () => {
  const ticket = await nora.joinMeet({ room: (await nora.createMeetRoom()).id });
  const [header, claims, signature] = ticket.token.split('.');
  const others = Buffer.from(atob(claims ?? '').replace(ticket.code, 'abc-defg-hij')).toString('base64url');
  await expect(call({ ...ticket, token: `${header}.${others}.${signature}` })).rejects.toThrow('401');
  await expect(call({ ...ticket, token: '' })).rejects.toThrow('401');
});

test('a line that breaks, or says what nobody understands, harms only itself', async () => {
  const { channel } = await call(await nora.joinMeet({ room: (await nora.createMeetRoom()).id }));
  channel.send(Buffer.alloc(2 * 1024 ** 2));
  await once(channel, 'close');
  const line = connect(Number(new URL(server.origin).port), 'localhost');
  line.write('GET /rtc?access_token= HTTP/1.1\r\nHost: x\r\nConnection: upgrade\r\nUpgrade: websocket\r\n\r\n');
  await once(line, 'data');
  line.resetAndDestroy();
  expect(await nora.meetStatus()).toMatchObject({ livekitReachable: true });
});

test('a line that was lost is made anew', async () => {
  const ticket = await nora.joinMeet({ room: (await nora.createMeetRoom()).id });
  const { heard } = await call(ticket, '&reconnect=1');
  const action = LeaveRequest_Action.RECONNECT;
  await expect.poll(() => heard).toMatchObject([{ case: 'leave', value: { action } }]);
});

test('a recording goes on over a short break of the line, and ends when nobody comes back', async () => {
  const { id } = await nora.createMeetRoom();
  const enter = async () => call(await nora.joinMeet({ room: id }));
  const first = await enter();
  await expect.poll(() => statusOf(id)).toBe('live');
  await nora.meetHostAction(id, { action: 'start_recording' });
  const isRecorded = async () => (await nora.getMeetRoom(id)).recordingActive;
  const after = async (seconds: number) => {
    passTime(seconds * 1000);
    doDueJobs(server.store);
    return isRecorded();
  };
  first.hangUp();
  await expect.poll(() => statusOf(id)).toBe('open');
  expect(await after(10)).toBe(true);
  const second = await enter();
  await expect.poll(() => statusOf(id)).toBe('live');
  expect(await after(15)).toBe(true);
  second.hangUp();
  await expect.poll(() => statusOf(id)).toBe('open');
  expect([await after(10), await after(25)]).toEqual([true, false]);
  passTime();
});

test('a recording runs from its start to its end, and is kept for the people of the meeting', async () => {
  const { id } = await nora.createMeetRoom({ title: 'Shoot', inviteUserIds: [(await theo.me()).id] });
  const { hangUp } = await call(await nora.joinMeet({ room: id }));
  expect(await nora.meetHostAction(id, { action: 'start_recording' })).toMatchObject({ recordingActive: true });
  const [recording] = await theo.listMeetRecordings(id);
  expect(recording).toMatchObject({ roomTitle: 'Shoot', status: 'active' });
  const content = () => theo.download(`/meet/recordings/${recording?.id}/content`);
  expect(await refusal(content())).toBe('This recording is not ready to play yet.');

  await nora.meetHostAction(id, { action: 'stop_recording' });
  await nora.meetHostAction(id, { action: 'start_recording' });
  const [unwanted] = await nora.listMeetRecordings(id);
  await nora.deleteMeetRecording(unwanted?.id ?? '');
  expect(await nora.getMeetRoom(id)).toMatchObject({ recordingActive: false });

  hangUp();
  await expect.poll(() => theo.listMeetRecordings(id)).toMatchObject([{ status: 'completed' }]);
  expect(Buffer.from(await content()).subarray(0, 4)).toEqual(Buffer.from('1a45dfa3', 'hex'));
  expect(await jun.listMeetRecordings()).toEqual([]);
  expect(await refusal(theo.deleteMeetRecording(recording?.id ?? ''))).toBe('Only the host can delete this recording.');
  await nora.deleteMeetRecording(recording?.id ?? '');
  expect(await theo.listMeetRecordings(id)).toEqual([]);
});

test('a film that a server had left unsaved when it was killed is saved by the next one', async () => {
  const { id } = await nora.createMeetRoom();
  const { hangUp } = await call(await nora.joinMeet({ room: id }));
  await nora.meetHostAction(id, { action: 'start_recording' });
  await nora.meetHostAction(id, { action: 'stop_recording' });
  const statusNow = async () => (await nora.listMeetRecordings(id))[0]?.status;
  await expect.poll(statusNow).toBe('completed');
  const films = server.org.records<{ id: string; roomId: string; status: string }>('meet-recording');
  for (const film of films.where({ roomId: id })) films.put({ ...film, status: 'pending' });
  passTime(61_000);
  doDueJobs(server.store);
  await expect.poll(statusNow).toBe('completed');
  passTime();
  hangUp();
});

test('the script that joins calls is the one whose version and digest the app knows', async () => {
  const script = await fetch(server.origin + LIVEKIT_CLIENT.path);
  const digest = createHash('sha384')
    .update(await script.text())
    .digest('base64');
  expect(LIVEKIT_CLIENT.integrity).toBe(`sha384-${digest}`);
  // Browsers keep this script for a year, so its address names the version.
  expect(LIVEKIT_CLIENT.path).toContain(`-${devDependencies['livekit-client']}.js`);
});

test('a recording is kept until an administrator has set for how long', async () => {
  const film = () => {
    const room = { id: 'shoot', title: 'Shoot', hostUserId: 'nora', coHostUserIds: [], memberUserIds: [] };
    return keepRecording(server.org, room, { status: 'completed', fileId: '', durationSec: 1 }).id;
  };
  const [kept] = [film(), await nora.updateMeetSettings({ recordingRetentionDays: 30 })];
  const old = film();
  passTime(100 * DAY);
  doDueJobs(server.store);
  const isThere = (id: string) => server.org.records<{ id: string }>('meet-recording').find(id) !== undefined;
  expect([isThere(kept), isThere(old)]).toEqual([true, false]);
  passTime();
});
