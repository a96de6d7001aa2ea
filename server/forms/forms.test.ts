import { expect, test } from 'vitest';

import type { FormAction, FormField, FormSchema } from '@/shared';

import { passTime } from '../core/clock';
import { refusal, signIn } from '../testing/client';
import { testServer } from '../testing/testServer';
import { createForm } from './forms';

const server = await testServer();
const nora = await signIn(server);

const field = (id: string, about: Partial<FormField> = {}): FormField => ({
  id,
  type: 'short',
  label: id,
  required: false,
  help: '',
  options: [],
  ...about,
});
const action = (kind: FormAction['kind'], about: Partial<FormAction> = {}): FormAction => ({
  id: kind,
  kind,
  enabled: true,
  projectId: null,
  nameFieldId: 'who',
  emailFieldId: 'mail',
  titleFieldId: 'what',
  bodyFieldId: null,
  ...about,
});
const PEOPLE = [field('who'), field('mail', { type: 'email' }), field('what', { required: true })];

/** A form that people can answer. */
async function publish(name: string, change: (draft: FormSchema) => Partial<FormSchema>) {
  const { id, draft } = await nora.createForm({ name });
  await nora.updateForm(id, { draft: { ...draft, ...change(draft) } });
  return nora.publishForm(id);
}
const onPages = (...pages: FormField[][]) =>
  pages.map((fields, index) => ({ id: `p${index}`, title: `P${index}`, fields }));
const answer = (id: string, answers: Record<string, string | string[]>) => nora.formTest(id, { answers });

/** Somebody outside with a browser that runs no scripts. */
function visitor(path: string) {
  let place = '';
  const read = async (response: Response) => {
    const page = await response.text();
    place = page.match(/name="place" value="([^"]*)"/)?.[1]?.replaceAll('&quot;', '"') ?? place;
    return page;
  };
  return {
    open: async () => read(await fetch(server.origin + path)),
    send: async (fields: Record<string, string>) =>
      read(await fetch(server.origin + path, { method: 'POST', body: new URLSearchParams({ place, ...fields }) })),
  };
}

test('an answer becomes a lead, a ticket and a task, and what fails or waits for a project costs no answer', async () => {
  const [project] = await nora.formProjects();
  const { created: before } = await nora.formsOverview();
  const { id } = await publish('Lamp fair', () => ({
    pages: onPages(PEOPLE),
    actions: [
      action('crm_lead'),
      action('support_ticket'),
      action('work_task', { projectId: project?.id }),
      action('work_task', { id: 'later' }),
      action('crm_lead', { id: 'off', enabled: false }),
    ],
  }));
  const { actions, status } = await answer(id, { who: 'Ida', mail: 'ida@harbour.test', what: 'Harbour Hotel' });
  expect([status, actions.map((run) => run.status)]).toEqual([
    'submitted',
    ['created', 'created', 'created', 'skipped'],
  ]);
  const { created } = await nora.formsOverview();
  for (const run of actions.slice(0, 3)) expect(created[run.kind]).toBe(before[run.kind] + 1);
  const [lead] = await nora.crmLeads();
  expect(lead).toMatchObject({ contactName: 'Ida', company: 'Harbour Hotel', source: 'Lamp fair' });
  const { tickets } = await nora.listSupportTickets({ q: actions[1]?.ref });
  expect(tickets).toMatchObject([{ subject: 'Harbour Hotel', requester: { email: 'ida@harbour.test' } }]);
  const items = await nora.projectItems(project?.id ?? '');
  expect(items.find(({ key }) => key === actions[2]?.ref)).toMatchObject({ title: 'Harbour Hotel' });

  expect((await answer(id, { what: 'Nobody' })).actions.map(({ error }) => error)).toEqual([
    'A lead needs a person',
    'A ticket needs an e-mail address.',
    '',
    '',
  ]);
  const [latest] = await nora.formResponses(id);
  expect(latest).toMatchObject({ answers: { what: 'Nobody' }, test: true, formName: 'Lamp fair' });
  expect(await nora.formStats(id)).toMatchObject({ submitted: 0, completion: null });

  await nora.adminSetModule('support', false);
  const kept = await answer(id, { who: 'Ida', mail: 'ida@harbour.test', what: 'Rest' });
  await nora.adminSetModule('support', true);
  expect(kept.actions[1]?.error).toBe('Nobody sees it while Help Desk is switched off.');
  expect((await nora.listSupportTickets({ q: kept.actions[1]?.ref })).tickets).toHaveLength(1);

  const story = 'It was dark. '.repeat(600).trim();
  await answer(id, { mail: 'ida@harbour.test', what: story });
  expect((await nora.listSupportTickets({ q: 'dark' })).tickets[0]?.description).toContain(story);
  const { recordsCreated } = await nora.formsOverview();
  await nora.removeForm(id);
  expect(await nora.formsOverview()).toMatchObject({ recordsCreated }); // These are still there.
});

test('a question shows when its rule says so, and rules that could never come true hide nothing', async () => {
  const choice = (id: string) => field(id, { type: 'yesno', required: true });
  const rule = (fieldId: string, showFieldId: string) => ({
    id: fieldId + showFieldId,
    fieldId,
    equals: 'Yes',
    showFieldId,
  });
  const { id } = await publish('Rules', () => ({
    pages: onPages([choice('a'), choice('b'), choice('c'), choice('self'), choice('x'), choice('y'), choice('lost')]),
    logic: [rule('a', 'b'), rule('b', 'c'), rule('self', 'self'), rule('x', 'y'), rule('y', 'x'), rule('gone', 'lost')],
  }));
  const others = { self: 'No', x: 'No', y: 'No', lost: 'No' };
  expect(await refusal(answer(id, { a: 'Yes', ...others }))).toBe('“b” needs an answer.');
  expect(await refusal(answer(id, { a: 'No', ...others, lost: '' }))).toBe('“lost” needs an answer.');
  expect(await refusal(answer(id, { a: 'Maybe', ...others }))).toBe('“a” needs one of the answers on offer.');
  await answer(id, { a: 'No', b: 'Yes', c: 'Yes', ...others });
  const [kept] = await nora.formResponses(id);
  expect(kept?.answers).toEqual({ a: 'No', ...others });
});

test('an anonymous form keeps nothing that tells who has answered', async () => {
  const { id } = await publish('Quiet', ({ settings }) => ({
    pages: onPages([
      ...PEOPLE,
      field('call', { type: 'phone' }),
      field('boss', { label: 'Lastname of your manager' }),
      field('shop', { label: 'Company name' }),
      field('reach', { label: 'Which number can we phone?', type: 'number' }),
      field('write', { label: 'Your E-Mail' }),
      field('often', { label: 'How many emails do you get a day?', type: 'number' }),
    ]),
    actions: [action('crm_lead')],
    settings: { ...settings, anonymous: true },
  }));
  const given = {
    who: 'Ida',
    mail: 'ida@harbour.test',
    call: '123',
    boss: 'Hale',
    shop: 'Harbour',
    reach: '441614960733',
    write: 'ida@harbour.test',
    often: '40',
    what: 'Warmer light',
  };
  expect((await answer(id, given)).actions).toMatchObject([{ status: 'failed', error: 'A lead needs a person' }]);
  expect((await nora.formResponses(id))[0]?.answers).toEqual({ what: 'Warmer light', shop: 'Harbour', often: '40' });
});

test('a stranger answers page by page without scripts, and is told in words what is missing', async () => {
  const { id, publicPath } = await publish('Visit <us>', ({ settings, theme }) => ({
    pages: onPages([field('colours', { type: 'multi', options: ['Red', 'Blue "dark"'] })], PEOPLE),
    logic: [{ id: 'r', fieldId: 'what', equals: 'tea', showFieldId: 'mail' }],
    theme: { ...theme, accent: 'red}</style>' },
    settings: { ...settings, requireConsent: true, maxResponses: 1 },
  }));
  const ida = visitor(publicPath);
  const page = await ida.open();
  expect(page).toContain('Visit &lt;us&gt;');
  expect(page).not.toContain('red}');
  expect(await ida.send({ '1:colours': 'Blue "dark"' })).toContain('Step 2 of 2');
  expect(await nora.formStats(id)).toMatchObject({ drafts: 1, completion: 0, dropOff: [{ page: 2, drafts: 1 }] });
  expect((await nora.formResponses(id))[0]?.answers).toEqual({}); // Nobody has agreed to anything yet.
  expect(await ida.send({ go: 'back' })).toMatch(/value="Blue &quot;dark&quot;"\s+name="1:colours"\s+checked/);
  await ida.send({ '0:colours': 'Red', '1:colours': 'Blue "dark"' });
  expect(await ida.send({ 'answer:who': 'Ida' })).toContain('“what” needs an answer.');
  expect(await ida.send({ 'answer:who': 'Ida', 'answer:what': 'tea' })).toContain('another question on this page');
  const rest = { 'answer:who': 'Ida', 'answer:what': 'tea', 'answer:mail': '' };
  expect(await ida.send(rest)).toContain('about your consent');
  const bo = visitor(publicPath);
  await bo.open();
  expect(await ida.send({ ...rest, consent: 'on' })).toContain('Thanks. Your response was saved.');
  expect(await ida.send({ ...rest, consent: 'on' })).toContain('Thanks. Your response was saved.');
  expect(await ida.send({ ...rest, 'answer:who': 'Eve', consent: 'on' })).toContain('have been sent already');
  expect((await nora.formResponses(id)).map(({ status, answers }) => [status, answers])).toEqual([
    ['submitted', { colours: ['Red', 'Blue "dark"'], who: 'Ida', mail: '', what: 'tea' }],
  ]);
  expect(await nora.form(id)).toMatchObject({ isFull: true });
  for (const refused of [await bo.send({}), await visitor(publicPath).open()])
    expect(refused).toContain('all the responses that it can take');
  await nora.closeForm(id);
  expect(await bo.open()).toContain('takes no responses at the moment');
  expect(await visitor(`${publicPath}/sent`).open()).toContain('Thanks. Your response was saved.');
});

test('a choice is known by its words, however the form has changed since it was read', async () => {
  const ask = (...options: string[]) => ({ pages: onPages([field('colours', { type: 'multi', options })]) });
  const { id, draft, publicPath } = await publish('Colours', () => ask('Red', 'Blue', 'Green'));
  const [ida, bo] = [visitor(publicPath), visitor(publicPath)];
  await Promise.all([ida.open(), bo.open()]);
  await nora.updateForm(id, { draft: { ...draft, ...ask('Blue', 'Red') } });
  await nora.publishForm(id);
  expect(await ida.send({ '0:colours': 'Red' })).toContain('Thank you');
  expect(await bo.send({ '2:colours': 'Green' })).toContain('needs one of the answers on offer');
  expect((await nora.formResponses(id)).map(({ answers }) => answers)).toEqual([{ colours: ['Red'] }]);
});

test('machines are thanked and kept apart, and one place sends only so much', async () => {
  const { id, publicPath } = await publish('Open', () => ({
    pages: onPages(PEOPLE),
    actions: [action('support_ticket')],
  }));
  const careful = await publish('Careful', ({ settings }) => ({
    pages: onPages(PEOPLE),
    settings: { ...settings, requireConsent: true },
  }));
  const before = await nora.formsOverview();
  const machine = visitor(publicPath);
  await machine.open();
  expect(await machine.send({ more: 'http://buy.test' })).toContain('Thank you');
  expect(await nora.formResponses(id)).toMatchObject([{ status: 'spam', actions: [] }]);
  const hasty = visitor(careful.publicPath);
  await hasty.open();
  await hasty.send({ more: 'x', 'answer:who': 'Ida' }); // Her browser may have filled in the hidden field.
  expect(await nora.formResponses(careful.id)).toMatchObject([{ status: 'spam', answers: {} }]);
  const send = async () => {
    const one = visitor(publicPath);
    await one.open();
    return one.send({ 'answer:what': 'Hello', 'answer:mail': '', 'answer:who': '' });
  };
  for (let sent = 1; sent < 30; sent++) expect(await send()).toContain('Thank you');
  expect(await send()).toMatch(/Too many tries[\s\S]*value="Hello"/);
  expect((await nora.formsOverview()).spamBlocked).toBe(before.spamBlocked + 3);
  passTime(600_000);
  expect(await send()).toContain('Thank you');
});

test('a link stays good when its form gets another address, and nobody takes the address of another form', async () => {
  const { id, slug } = await publish('Crème brûlée?', () => ({}));
  expect(slug).toBe('creme-brulee');
  expect((await nora.createForm({ name: 'Creme Brulee' })).slug).toBe('creme-brulee-2');
  expect(await refusal(nora.updateForm(id, { slug: 'creme-brulee-2' }))).toContain('is taken');
  await nora.updateForm(id, { slug: 'dessert' });
  const moved = await fetch(`${server.origin}/f/creme-brulee`);
  expect(moved.url).toBe(`${server.origin}/f/dessert`);
  await nora.removeForm(id);
  expect((await fetch(`${server.origin}/f/creme-brulee`)).status).toBe(404);
  expect(createForm(server.store, server.store.org('neighbour'), { name: 'Dessert' }).slug).toBe('dessert-2');
  expect((await nora.createForm({ name: 'Dessert' })).slug).toBe('dessert');
});

test('what is published stays until the next publication, whose table still holds the answers to old questions', async () => {
  const { id, draft, version, publicPath } = await publish('Table', () => ({
    pages: onPages(PEOPLE),
    actions: [action('crm_lead')],
  }));
  await nora.updateForm(id, { name: 'Do not answer yet', draft: { ...draft, actions: [] } });
  expect(await visitor(publicPath).open()).toMatch(/<title>Table<[\s\S]*<h1>Table</);
  const creates = async () => (await nora.formsItems()).find((form) => form.id === id)?.creates;
  expect(await creates()).toBe('CRM lead');
  await nora.updateForm(id, { name: 'Table' });
  await answer(id, { what: '=HYPERLINK("x")', who: '+44 161 496 0733' });
  const next = await nora.updateForm(id, { draft: { ...draft, pages: onPages([field('new')]) } });
  expect(next).toMatchObject({ version, published: { pages: onPages(PEOPLE) } });
  expect((await nora.publishForm(id)).version).toBe(version + 1);
  expect(await creates()).toBe('Responses only'); // Nobody is asked for a name any more.
  const { filename, csv } = await nora.formExport(id);
  expect([filename, csv.split('\n')[0]]).toEqual(['Table responses.csv', 'Submitted,Test,new,who,mail,what']);
  expect(csv).toContain(`Yes,,+44 161 496 0733,,"'=HYPERLINK(""x"")"`);
});
