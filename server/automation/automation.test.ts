import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';

import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { havingSeen } from '@/api/goesOnFrom';
import { type AutomationCondition, type CreateRule, type CreateWorkItem, createWorkItemSchema } from '@/shared';
import { DAY, HOUR, MINUTE } from '@/shared/basics/durations';

import { now as clock, passTime } from '../core/clock';
import { doDueJobs } from '../core/jobs';
import { accept } from '../core/rules';
import { dayAt } from '../core/zone';
import { createWorkItem } from '../projects/workItems';
import { refusal, signIn } from '../testing/client';
import { testServer } from '../testing/testServer';

const server = await testServer();
const nora = await signIn(server);
const elias = await signIn(server, 'elias@wickford.test');
const { id: projectId } = await nora.createProject({ key: 'RULES', name: 'Rules on trial' });

beforeEach(async () => {
  for (const rule of await nora.listAutomationRules()) await nora.deleteAutomationRule(rule.id, rule);
});
afterEach(() => {
  passTime();
  vi.unstubAllEnvs();
});

const add = (rule: Partial<CreateRule>) =>
  nora.createAutomationRule({ name: 'Trial', trigger: { type: 'item_created' }, actions: [], ...rule } as CreateRule);
const make = (input: Partial<CreateWorkItem> = {}) =>
  elias.createWorkItem(projectId, { title: 'Wire the dimmer', ...input });
const runsOf = async ({ key }: { key: string }) =>
  (await nora.listAutomationRuns())
    .filter(({ itemKey }) => itemKey === key)
    .map(({ status, message }) => `${status}: ${message}`);

test('a rule does its routine when something happens, and tells what it did', async () => {
  await add({
    actions: [
      { type: 'set_status', config: { status: 'In progress' } },
      { type: 'set_priority', config: {} },
      { type: 'assign', config: { assigneeId: 'reporter' } },
      { type: 'add_comment', config: { body: 'Begin with the cable.' } },
      { type: 'notify', config: { message: 'Something to do.' } },
    ],
  });
  const item = await make();
  expect(item).toMatchObject({ status: 'in_progress', priority: 'high', assigneeLabel: 'Elias Brandt' });
  expect(await elias.listWorkComments(item.id)).toMatchObject([
    { authorLabel: 'Automation: Trial', body: 'Begin with the cable.' },
  ]);
  const { messages } = await elias.listMail('inbox');
  expect(messages[0]).toMatchObject({ subject: `${item.key} Wire the dimmer`, from: { email: 'owner@wickford.test' } });
  expect(await runsOf(item)).toEqual([
    'success: Moved to In Progress. Set the priority to high. Assigned to Elias Brandt. Added a comment. Something to do. (Told Elias Brandt.)',
  ]);
});

test('a rule writes in the name of whoever has told it what to write, not of whoever switches it on', async () => {
  const { id } = await add({
    enabled: false,
    actions: [
      { type: 'assign', config: { assigneeId: 'reporter' } },
      { type: 'notify', config: { message: 'Hello' } },
    ],
  });
  await elias.updateAutomationRule(id, { enabled: true });
  await make();
  const sender = async () => (await elias.listMail('inbox')).messages[0]?.from.email;
  expect(await sender()).toBe('owner@wickford.test');
  await elias.updateAutomationRule(id, { actions: (await elias.listAutomationRules())[0]?.actions });
  await make();
  expect(await sender()).toBe('elias@wickford.test');

  const theo = await signIn(server, 'theo@wickford.test');
  await theo.updateAutomationRule(id, { actions: (await theo.listAutomationRules())[0]?.actions });
  await nora.adminUpdateUser((await theo.me()).id, { status: 'disabled' });
  await make();
  expect(await sender()).toBe('owner@wickford.test');
});

test('whoever cannot open an item is told nothing of it, and the run says so', async () => {
  await add({
    trigger: { type: 'item_updated' },
    actions: [{ type: 'notify', config: { message: 'Look' } }],
  });
  const jun = await signIn(server, 'jun@wickford.test');
  const { id, key } = await make({ assigneeId: (await jun.me()).id });
  const { messages } = await jun.listMail('inbox');
  await nora.adminSetModuleUsers('projects', [(await nora.me()).id, (await elias.me()).id]);
  await elias.updateWorkItem(id, { priority: 'high' });
  expect((await jun.listMail('inbox')).messages).toHaveLength(messages.length);
  expect(await runsOf({ key })).toEqual([
    'success: Look (Jun Takeda cannot open Work Management, so nobody was told.)',
  ]);
});

test('a rule stops at what fails, says why, and leaves the change that set it off in place', async () => {
  await add({
    trigger: { type: 'item_status_changed', config: { toCategory: 'done' } },
    actions: [
      { type: 'set_priority', config: { priority: 'low' } },
      { type: 'assign', config: { assigneeId: 'Nobody At All' } },
      { type: 'add_comment', config: { body: 'Done and assigned.' } },
    ],
  });
  const item = await make();
  await nora.moveWorkItem(item.id, { status: 'in_progress' });
  expect(await runsOf(item)).toEqual([]);
  expect(await nora.moveWorkItem(item.id, { status: 'done' })).toMatchObject({ status: 'done', priority: 'low' });
  expect(await runsOf(item)).toEqual(['failed: Set the priority to low. Nobody here is “Nobody At All”.']);
  expect(await nora.listWorkComments(item.id)).toEqual([]);
});

test.each<[AutomationCondition['field'], AutomationCondition['op'], string, boolean]>([
  ['type', 'eq', 'Bug', true],
  ['type', 'neq', 'bug', false],
  ['type', 'in', 'story, bug', true],
  ['priority', 'contains', 'urg', true],
  ['status', 'eq', 'To Do', true],
  ['statusCategory', 'eq', 'To do', true],
  ['statusCategory', 'eq', 'in_progress', false],
  ['projectId', 'eq', 'rules', true],
  ['label', 'contains', 'glass', true],
  ['label', 'contains', ' ', false],
  ['type', 'neq', '', false],
])('%s %s "%s" holds for an urgent bug about opal glass: %s', async (field, op, value, holds) => {
  await add({ conditions: [{ field, op, value }], actions: [{ type: 'add_comment', config: { body: 'Met' } }] });
  const item = await make({ type: 'bug', priority: 'urgent', labels: ['Opal glass'] });
  expect(await runsOf(item)).toEqual(holds ? ['success: Added a comment.'] : []);
});

test('rules set each other off, but only for a few steps', async () => {
  const setPriority = (priority: string) => ({ actions: [{ type: 'set_priority' as const, config: { priority } }] });
  await add(setPriority('urgent'));
  const chain = ['urgent', 'high', 'medium', 'low', 'none', 'urgent'];
  for (const [index, value] of chain.slice(0, 5).entries())
    await add({
      trigger: { type: 'item_updated' },
      conditions: [{ field: 'priority', op: 'eq', value }],
      ...setPriority(chain[index + 1] ?? ''),
    });
  expect((await runsOf(await make())).reverse()).toEqual([
    ...chain.slice(0, 5).map((priority) => `success: Set the priority to ${priority}.`),
    'skipped: Left out: 5 rules had set each other off before it.',
  ]);
});

test('what is late is found at once, then once every morning, as long as the rule is on', async () => {
  await nora.adminUpdateOrganization({ ...(await nora.adminGetOrganization()), timezone: 'Pacific/Kiritimati' });
  const dayFromNow = (days: number) =>
    new Date(Date.now() + days * DAY).toLocaleDateString('sv', { timeZone: 'Pacific/Kiritimati' });
  const late = await make({ dueDate: dayFromNow(-1) });
  const due = await make({ dueDate: dayFromNow(0) });
  const done = await make({ dueDate: dayFromNow(-1), status: 'done' });
  const { id } = await add({
    trigger: { type: 'scheduled', config: { schedule: 'overdue' } },
    actions: [{ type: 'notify', config: { message: 'Late' } }],
  });
  const runs = async () => {
    doDueJobs(server.store);
    return Promise.all([late, due, done].map(async (item) => (await runsOf(item)).length));
  };
  expect(await runs()).toEqual([1, 0, 0]);
  await nora.updateAutomationRule(id, { enabled: false });
  await nora.updateAutomationRule(id, { enabled: true });
  expect(await runs()).toEqual([1, 0, 0]);
  passTime(1.25 * DAY);
  expect(await runs()).toEqual([2, 1, 0]);
  await nora.updateAutomationRule(id, { enabled: false });
  passTime(1.25 * DAY);
  expect(await runs()).toEqual([2, 1, 0]);
});

test('late work that is as it should be is no news every morning, and a long title keeps nobody from being told', async () => {
  const yesterday = dayAt('UTC', clock().getTime() - 2 * DAY);
  const title = 'Lamp '.repeat(60).trim();
  const item = await make({ title, dueDate: yesterday, priority: 'urgent', assigneeId: (await elias.me()).id });
  const overdue = { type: 'scheduled', config: { schedule: 'overdue' } } as const;
  for (const priority of ['urgent', 'high'])
    await add({ trigger: overdue, actions: [{ type: 'set_priority', config: { priority } }] });
  doDueJobs(server.store);
  expect(await runsOf(item)).toEqual([]); // Lateness does not lower the priority, either.
  await add({ projectId, trigger: overdue, actions: [{ type: 'notify', config: { message: 'Late' } }] });
  doDueJobs(server.store);
  expect(await runsOf(item)).toEqual(['success: Late (Told Elias Brandt.)']);

  // From the second one on, a morning's news come in one letter.
  await make({ title: 'Shade', dueDate: yesterday, assigneeId: (await elias.me()).id });
  passTime(1.25 * DAY);
  doDueJobs(server.store);
  const subjects = (await elias.listMail('inbox')).messages.map(({ subject = '' }) => subject);
  expect(subjects.filter((subject) => /Lamp Lamp|Shade|^Late/.test(subject))).toEqual([
    'Late: 2 items',
    expect.stringContaining('Lamp Lamp'),
  ]);
});

test('what was due on days on which the server slept is said on the next one, and also after a move to the west', async () => {
  const move = async (timezone: string) =>
    nora.adminUpdateOrganization({ ...(await nora.adminGetOrganization()), timezone });
  await move('Asia/Tokyo');
  await add({
    trigger: { type: 'scheduled', config: { schedule: 'due_today' } },
    actions: [{ type: 'add_comment', config: { body: 'Due' } }],
  });
  doDueJobs(server.store);
  await move('America/Los_Angeles');
  const wake = (hours: number) => {
    passTime(hours * HOUR);
    doDueJobs(server.store);
  };
  for (let hour = 0; hour < 48; hour++) wake(1);
  const dayFromNow = (days: number) => dayAt('America/Los_Angeles', clock().getTime() + days * DAY);
  const due = await Promise.all([1, 2, 3].map((days) => make({ dueDate: dayFromNow(days) })));
  wake(72);
  wake(0);
  expect(await Promise.all(due.map(async (item) => (await runsOf(item)).length))).toEqual([1, 1, 1]);
});

test('while the app is off, what forms create sets off no rule', async () => {
  await add({ actions: [{ type: 'add_comment', config: { body: 'New' } }] });
  await nora.adminSetModule('projects', false);
  const item = createWorkItem(server.org, null, accept(createWorkItemSchema, { projectId, title: 'Call back' }));
  await nora.adminSetModule('projects', true);
  expect(await runsOf(item)).toEqual([]);
});

test('a webhook hears of the item, and its run waits for the answer', async () => {
  const received: string[] = [];
  let isStopped = false;
  const receiver = createServer((request, response) => {
    request.on('data', (text) => received.push(String(text)));
    request.on('end', () => isStopped || response.writeHead(request.url === '/full' ? 507 : 200).end());
  });
  await new Promise<void>((listens) => void receiver.listen(0, listens));
  const { port } = receiver.address() as AddressInfo;
  const call = (url: string) => add({ actions: [{ type: 'webhook', config: { url } }] });
  const { id } = await call(`http://127.0.0.1:${port}/hook`);
  const closed = await make();
  await expect
    .poll(() => runsOf(closed))
    .toEqual(['failed: 127.0.0.1 is in a private network. It is called again later.']);

  vi.stubEnv('QUORVANE_PRIVATE_CALLS', '1');
  const open = await make();
  await expect.poll(() => runsOf(open)).toEqual(['success: Called the webhook.']);
  expect(JSON.parse(received[0] ?? '')).toMatchObject({
    event: 'item_created',
    rule: 'Trial',
    item: { key: open.key },
  });
  // What was refused at first arrives a minute later.
  const aMinuteLater = () => {
    passTime(MINUTE);
    doDueJobs(server.store);
  };
  aMinuteLater();
  await expect.poll(() => runsOf(closed)).toEqual(['success: Called the webhook.']);
  // So does what was on its way when the server was stopped.
  isStopped = true;
  const cutOff = await make();
  await expect.poll(() => received.at(-1)).toContain(cutOff.key);
  isStopped = false;
  aMinuteLater();
  await expect.poll(() => runsOf(cutOff)).toEqual(['success: Called the webhook.']);

  // A rule that is gone sends nothing more, nor does one to an address that it no longer names.
  const to = (url: string) => ({ actions: [{ type: 'webhook' as const, config: { url } }] });
  for (const leave of [
    () => nora.updateAutomationRule(id, to(`http://127.0.0.1:${port}/hook`)),
    () => nora.deleteAutomationRule(id),
  ]) {
    await nora.updateAutomationRule(id, to(`http://127.0.0.1:${port}/full`));
    const refused = await make();
    await expect
      .poll(() => runsOf(refused))
      .toEqual(['failed: 127.0.0.1 answered with 507. It is called again later.']);
    await leave();
    expect(await runsOf(refused)).toEqual(['failed: The webhook was called in vain.']);
    const before = received.length;
    aMinuteLater();
    expect(received).toHaveLength(before);
  }
  // Many addresses hear of it one after the other.
  await nora.updateAutomationRule((await call(`http://127.0.0.1:${port}/hook`)).id, {
    actions: Array.from({ length: 12 }, (_, at) => to(`http://127.0.0.1:${port}/${at}`).actions).flat(),
  });
  const before = received.length;
  const known = await make();
  expect(await runsOf(known)).toEqual(['skipped: The webhook has not answered yet.']);
  doDueJobs(server.store);
  await expect.poll(() => runsOf(known)).toEqual(['success: Called the webhook.']);
  expect(received).toHaveLength(before + 12);
  await call('');
  expect(await runsOf(await make())).toContain('failed: The webhook has no address that can be called.');
  receiver.close();
});

test('a rule changes in what an edit names, and goes', async () => {
  const rule = await add({ actions: [{ type: 'notify', config: { message: 'New' } }] });
  const half = havingSeen({ enabled: false }, { name: 'Half a ru' });
  expect(await refusal(nora.updateAutomationRule(rule.id, half))).toContain('has been switched on meanwhile');
  expect(await nora.updateAutomationRule(rule.id, { enabled: false })).toMatchObject({ ...rule, enabled: false });
  await nora.deleteAutomationRule(rule.id);
  expect(await refusal(nora.updateAutomationRule(rule.id, { enabled: true }))).toBe('This rule no longer exists.');
});
