import { expect, test } from 'vitest';

import { addUser } from '../auth/accounts';
import { modulePeople } from '../core/access';
import { refusal, signIn } from '../testing/client';
import { testServer } from '../testing/testServer';

const server = await testServer();
const nora = await signIn(server);
const elias = await signIn(server, 'elias@wickford.test');

let keys = 0;
const newProject = (methodology?: 'kanban') => {
  const key = `T${++keys}`;
  return nora.createProject({ key, name: `Trial ${key}`, methodology });
};

test('a project begins with the columns of its way of working, and its key is its own', async () => {
  const project = await nora.createProject({ key: 'shop', name: 'Web shop', methodology: 'kanban' });
  expect(project).toMatchObject({ key: 'SHOP', health: 'on_track', progress: 0, itemCount: 0 });
  expect(project.statuses.map(({ name }) => name)).toEqual(['Backlog', 'Ready', 'In Progress', 'Review', 'Done']);
  expect(await refusal(elias.createProject({ key: 'Shop', name: 'Workshop' }))).toBe(
    'The key SHOP belongs to “Web shop”. Choose another one.',
  );
});

test('a project and the portfolio know how far the work is', async () => {
  const before = await nora.portfolioSummary();
  const { id } = await newProject();
  for (const status of ['done', 'todo', 'backlog']) await nora.createWorkItem(id, { title: 'Sand the base', status });
  expect(await nora.getProject(id)).toMatchObject({ progress: 33, doneCount: 1, itemCount: 3 });
  expect(await nora.portfolioSummary()).toMatchObject({
    activeProjects: before.activeProjects + 1,
    openItems: before.openItems + 2,
  });
});

test('a full column takes nothing more', async () => {
  const { id } = await newProject();
  const make = (status?: string) => nora.createWorkItem(id, { title: 'Wire the dimmer', status });
  const [first, ...rest] = [await make('in_review'), await make('in_review'), await make('in_review'), await make()];
  const [waiting] = rest.splice(2);
  expect(waiting?.status).toBe('todo');
  const full = '“In Review” is full: it holds 3 items at most.';
  expect(await refusal(nora.moveWorkItem(waiting?.id ?? '', { status: 'in_review' }))).toBe(full);
  expect(await refusal(nora.updateWorkItem(waiting?.id ?? '', { status: 'in_review' }))).toBe(full);
  expect(await refusal(nora.moveWorkItem(first.id, { status: 'in_review', order: 0 }))).toBe('accepted');
  expect(await refusal(make('in_review'))).toBe(full);

  await nora.moveWorkItem(first.id, { status: 'done' });
  const items = await nora.projectItems(id);
  expect(items.filter(({ status }) => status === 'in_review')).toHaveLength(2);
  expect(items.at(-1)).toMatchObject({ id: first.id, statusCategory: 'done' });
  expect(await refusal(nora.moveWorkItem(first.id, { status: 'elsewhere' }))).toBe(
    'This project has no column “elsewhere”.',
  );
});

test('people find their own work, the most urgent day first and what is done last', async () => {
  const { id } = await newProject();
  const { id: assigneeId } = await elias.me();
  const before = (await elias.myTasks()).map(({ key }) => key);
  const give = (title: string, dueDate?: string, status = 'todo') =>
    nora.createWorkItem(id, { title, dueDate, status, assigneeId });
  await give('Some day');
  await give('Done', '2020-01-01', 'done');
  await give('Later', '2020-03-01');
  await give('Sooner', '2020-02-01T10:00:00Z');
  const mine = (await elias.myTasks()).filter(({ key }) => !before.includes(key));
  expect(mine.map(({ title }) => title)).toEqual(['Sooner', 'Later', 'Some day', 'Done']);
  expect(mine[0]?.assigneeLabel).toBe('Elias Brandt');
  expect(await refusal(nora.updateWorkItem(mine[0]?.id ?? '', { dueDate: 'soon' }))).toBe(
    'Write the day as 2027-03-31.',
  );
});

test('another organisation sees nothing of it, and neither does somebody without the module', async () => {
  const { id } = await newProject();
  const { id: itemId } = await nora.createWorkItem(id, { title: 'Glass for the Pier lamp' });
  const elsewhere = server.store.org('elsewhere');
  const { id: eveId } = addUser(server.store, elsewhere, { email: 'eve@elsewhere.test', roles: ['owner'] }, 'a word');
  modulePeople(elsewhere).put({ id: 'projects', userIds: [eveId] });
  const eve = await signIn(server, 'eve@elsewhere.test', 'a word');
  expect(await eve.listProjects()).toEqual([]);
  expect(await refusal(eve.getWorkItem(itemId))).toBe('This item no longer exists.');
  expect(await refusal(eve.createWorkItem(id, { title: 'Mine' }))).toBe('This project no longer exists.');
  const rosa = await signIn(server, 'rosa@wickford.test');
  expect(await refusal(rosa.listProjects())).toContain('You are not assigned to Work Management.');
});
