import { expect, test } from 'vitest';

import { DAY } from '@/shared/basics/durations';

import { passTime } from '../core/clock';
import { doDueJobs } from '../core/jobs';
import { OWNER } from '../demo';
import { keepRecording } from '../meet/recordings';
import { refusal, signIn } from '../testing/client';
import { testServer } from '../testing/testServer';

const server = await testServer();
const nora = await signIn(server);
const theo = await signIn(server, 'theo@wickford.test');
const elias = await signIn(server, 'elias@wickford.test');

test('what colleagues go on working with belongs to whoever removes its owner, and no stranger gets in any more', async () => {
  const { id } = await theo.me();
  const folder = await theo.createDriveFolder('Shades');
  for (const email of ['elias@wickford.test', OWNER])
    await theo.shareDriveNode(folder.id, { type: 'user', email, role: 'editor' });
  await theo.uploadDriveFile({ uri: 'data:text/plain,opal', name: 'opal.txt', type: 'text/plain' }, folder.id);
  const { url } = await theo.createDrivePublicLink(folder.id);
  const knock = async () => (await fetch(url)).status;
  const doc = await theo.createDoc({ title: 'Glass' });

  const { id: noraId } = await nora.me();
  await nora.adminSetModuleUsers('crm', [noraId, id]);
  const [project] = await nora.listProjects();
  const makeItem = (title: string, about: object = {}) =>
    nora.createWorkItem(project?.id ?? '', { title, assigneeId: id, ...about });
  const [item, done] = [await makeItem('Fire the glass'), await makeItem('Order sand', { status: 'done' })];
  const deal = await nora.crmCreateDeal({ title: 'Lobby', accountName: 'Harbour', ownerId: id });
  const goal = await nora.createGoal({ title: 'Brighter', level: 'team', period: '2027-Q1', ownerId: id });
  const service = await nora.bookingsCreateService({
    name: 'Glass tour',
    durationMin: 60,
    locationKind: 'showroom',
    staffIds: [id],
  });

  const times = { startAt: '2040-03-04T10:00:00.000Z', endAt: '2040-03-04T11:00:00.000Z' };
  await theo.scheduleMeet({ title: 'Firing', ...times, inviteEmails: ['elias@wickford.test'] });
  await theo.createCalendarEvent({ title: 'Dentist', ...times, visibility: 'private' });
  const closed = { ...times, visibility: 'private' } as const;
  await theo.createCalendarEvent({ title: 'Salary', ...closed, attendees: [{ email: 'elias@wickford.test' }] });
  await theo.createCalendarEvent({ title: 'Interview', ...closed, attendees: [{ email: 'helen@lumen.test' }] });

  const { id: eliasId } = await elias.me();
  const room = { id: '', title: 'Firing', hostUserId: id, coHostUserIds: [], memberUserIds: [id, eliasId] };
  const film = keepRecording(server.org, room, { status: 'completed', fileId: '', durationSec: 1 });

  expect(await knock()).toBe(200);
  await nora.adminUpdateUser(id, { status: 'disabled' });
  expect(await knock()).toBe(404);
  await nora.adminUpdateUser(id, { status: 'active' });
  expect(await knock()).toBe(200);
  await nora.adminRemoveUser(id);
  expect(await knock()).toBe(404);

  const items = await nora.projectItems(project?.id ?? '');
  expect([item, done].map((one) => items.find(({ id: itemId }) => itemId === one.id)?.assigneeLabel)).toEqual([
    'Nora Wickford',
    undefined,
  ]);
  expect((await nora.crmDeals()).find((one) => one.id === deal.id)?.ownerName).toBe('Nora Wickford');
  expect((await nora.listGoals()).find((one) => one.id === goal.id)?.ownerLabel).toBe('Nora Wickford');
  expect((await nora.bookingsServices()).find((one) => one.id === service.id)?.staffIds).toEqual([noraId]);

  expect((await nora.listDrive('my')).nodes.map(({ name }) => name)).toContain('Files of Theo Lindqvist');
  expect(await elias.listDriveShares(folder.id)).toMatchObject([{ label: 'Elias Brandt', role: 'editor' }]); // Nora owns it now.
  await nora.trashDriveNode(folder.id);
  await nora.deleteDriveNode(folder.id);
  await nora.updateDoc(doc.id, { title: 'Glass and opal' });

  const { events } = await elias.listCalendarEvents({
    from: times.startAt,
    to: times.endAt,
    userId: (await nora.me()).id,
  });
  expect(events).toMatchObject([{ title: 'Firing', organizerName: 'Nora Wickford' }]);
  const { events: eliass } = await elias.listCalendarEvents({ from: times.startAt, to: times.endAt });
  expect(eliass.map(({ title, organizerName }) => [title, organizerName]).sort()).toEqual([
    ['Firing', 'Nora Wickford'],
    ['Salary', 'Elias Brandt'],
  ]);
  expect(await refusal(nora.getMeetRecording(film.id))).toBe('This recording no longer exists.');
  await elias.deleteMeetRecording(film.id); // There is always somebody who can.
  const call = events[0]?.meetingLink?.split('/').at(-1) ?? '';
  await nora.deleteCalendarEvent(events[0]?.id ?? '');
  expect(await nora.getMeetRoom(call)).toMatchObject({ status: 'ended', hostName: 'Nora Wickford' });
});

test('what belongs to an administrator who removes themselves goes to an owner', async () => {
  const amara = await signIn(server, 'amara@wickford.test');
  const doc = await amara.createDoc({ title: 'Rota' });
  await amara.adminRemoveUser((await amara.me()).id);
  expect(await nora.getDoc(doc.id)).toMatchObject({ title: 'Rota', myPermission: 'owner' });
});

test('nobody who is disabled gets work, and neither does whoever could not open it', async () => {
  const jun = await (await signIn(server, 'jun@wickford.test')).me();
  await nora.adminSetModuleUsers('projects', [(await nora.me()).id]);
  const [project] = await nora.listProjects();
  const work = () => refusal(nora.createWorkItem(project?.id ?? '', { title: 'Sand the base', assigneeId: jun.id }));
  const deal = () => refusal(nora.crmCreateDeal({ title: 'Lobby', accountName: 'Harbour', ownerId: jun.id }));
  expect([await work(), await deal()]).toEqual([
    expect.stringContaining('Jun Takeda is not assigned to'),
    expect.stringContaining('Jun Takeda is not assigned to'),
  ]);
  await nora.adminUpdateUser(jun.id, { status: 'disabled' });
  expect(
    await refusal(nora.createGoal({ title: 'Grow', level: 'team', period: '2027-Q1', ownerId: jun.id })),
  ).toContain('Jun Takeda is disabled');
  expect([await work(), await deal()]).toEqual(Array(2).fill('Jun Takeda is disabled, and could not open this.'));
});

test('the mail of somebody who has left goes after a month', async () => {
  const { id: ownerId } = await elias.me();
  for (let count = 0; count < 150; count++) await elias.saveMailDraft({ subject: `Letter ${count}` });
  const kept = () => server.org.records<{ id: string; ownerId: string }>('mail').count({ ownerId });
  await nora.adminRemoveUser(ownerId);
  expect(kept()).toBe(150);
  passTime(31 * DAY);
  for (let round = 0; round < 2; round++) doDueJobs(server.store);
  expect(kept()).toBe(0);
  passTime();
});
