import { expect, test } from 'vitest';

import { WIKI_BLOCK_SOURCES, type WikiSearchResult } from '@/shared';
import { DAY } from '@/shared/basics/durations';

import { passTime } from '../core/clock';
import { doDueJobs } from '../core/jobs';
import { refusal, signIn } from '../testing/client';
import { testServer } from '../testing/testServer';
import { splitMarkdown } from './importing';
import { pages } from './records';

const server = await testServer();
const nora = await signIn(server);
const theo = await signIn(server, 'theo@wickford.test');

const page = async (client: typeof nora, spaceId: string, title: string, body = '') => {
  const { id } = await client.wikiCreatePage({ spaceId, title, body });
  return id;
};

test('a page goes through the review of its space, and readers keep what was approved', async () => {
  const { id: spaceId } = await nora.wikiCreateSpace({ name: 'Safety', approvalRequired: true });
  const id = await page(theo, spaceId, 'Lifting glass', 'Two people, always.');
  expect(await theo.wikiPublish(id)).toMatchObject({ status: 'in_review', pill: 'In review', canWrite: true });
  expect(await theo.wikiPublish(id)).toMatchObject({ status: 'in_review' });
  expect((await nora.wikiOverview()).attention).toContainEqual(
    expect.objectContaining({ kind: 'review', pageId: id, detail: 'Theo Lindqvist asks you to publish it.' }),
  );
  expect(await nora.wikiPublish(id)).toMatchObject({ status: 'published' });

  const own = await page(nora, spaceId, 'Carrying glass');
  expect(await nora.wikiPage(own)).toMatchObject({ approvalRequired: false });
  expect(await nora.wikiPublish(own)).toMatchObject({ status: 'published' });

  const changed = { spaceId, title: 'Lifting glass', body: 'Alone, if you must.' };
  expect(await theo.wikiSavePage(id, changed)).toMatchObject({
    status: 'draft',
    pill: 'Unpublished changes',
    approved: 'Two people, always.',
  });
  expect(await theo.wikiSavePage(id, { ...changed, body: 'Two people, always.' })).toMatchObject({ pill: 'Published' });
  await theo.wikiSavePage(id, changed);
  const { id: userId } = await theo.me();
  await nora.wikiUpdateSpace(spaceId, { members: [{ userId, role: 'viewer' }] });
  expect(await theo.wikiPage(id)).toMatchObject({ body: 'Two people, always.', canWrite: false, pill: 'Published' });
  expect(await refusal(theo.wikiSavePage(id, changed))).toBe('You can read “Safety”, but not write in it.');
  const found = async (words: string) => (await theo.wikiSearch(words)).hits.map((hit) => hit.id);
  expect(await found('alone')).not.toContain(id);
  expect(await found('two people')).toContain(id);
  const rights = async () => (await theo.wikiOverview()).spaces.find((space) => space.id === spaceId);
  expect(await rights()).toMatchObject({ isOwn: false, canWrite: false });
  await nora.wikiUpdateSpace(spaceId, { members: [{ userId, role: 'owner' }] });
  expect(await rights()).toMatchObject({ isOwn: true, canWrite: true });
});

test('pages know who links to them, and which names lead nowhere', async () => {
  const { id: spaceId } = await nora.wikiCreateSpace({ name: 'Workshop', verificationDays: 7 });
  const kiln = await page(nora, spaceId, 'The kiln', 'First read [[Jan’s gloves]] and [[the kiln]], then [[Glazes]].');
  const gloves = await page(nora, spaceId, "Jan's gloves");
  expect(await nora.wikiPage(gloves)).toMatchObject({ backlinks: [{ title: 'The kiln' }], broken: [] });
  expect(await nora.wikiPage(kiln)).toMatchObject({ broken: ['Glazes'] });
  const { id: elsewhere } = await nora.wikiCreateSpace({ name: 'Shop floor' });
  const found = (id: string) => nora.get<WikiSearchResult>('/wiki/search', { q: 'glazes', spaceId: id });
  expect([await found(spaceId), await found(elsewhere)]).toMatchObject([{ hits: [{ id: kiln }] }, { hits: [] }]);

  await nora.wikiPublish(kiln);
  passTime(8 * DAY);
  expect(await nora.wikiPage(kiln)).toMatchObject({ pill: 'Check again' });
  expect(await nora.wikiVerify(kiln)).toMatchObject({ pill: 'Published' });
});

test('private spaces are found by nobody else, and public ones are read in the help desk', async () => {
  const { id: secret } = await nora.wikiCreateSpace({ name: 'Prices', visibility: 'private' });
  await page(nora, secret, 'Margins', 'Malachite is dear.');
  expect((await theo.wikiSearch('malachite')).hits).toEqual([]);
  expect(await refusal(theo.wikiSpace(secret))).toBe('This space no longer exists.');

  const { id: open } = await nora.wikiCreateSpace({ name: 'Care', visibility: 'public' });
  const oil = await page(nora, open, 'Waxing oak', 'Once a year, with linseed oil.');
  await nora.wikiPublish(oil);
  const [write, article] = writing(open, oil, 'Waxing oak');
  await write('Twice a year, with [[gloves]].');
  expect(await article()).toMatchObject({ body: 'Once a year, with linseed oil.', published: true });
  await nora.wikiPublish(oil);
  expect(await article()).toMatchObject({ body: 'Twice a year, with gloves.', published: true });
  const reopen = async () => {
    await nora.wikiUpdateSpace(open, { visibility: 'private' });
    expect(await article()).toMatchObject({ published: false });
    await nora.wikiUpdateSpace(open, { visibility: 'public' });
    return article();
  };
  const { id: articleId = '' } = (await reopen()) ?? {};
  expect(await article()).toMatchObject({ published: true });
  await nora.updateSupportKb(articleId, { published: false });
  expect(await reopen()).toMatchObject({ published: false });
});

const writing = (spaceId: string, id: string, title: string) =>
  [
    (body: string) => nora.wikiSavePage(id, { spaceId, title, body }),
    async () => (await nora.listSupportKb({ q: title })).articles[0],
  ] as const;

test('what the help desk has corrected or deleted stays so, whatever is published in the wiki', async () => {
  const { id: spaceId } = await nora.wikiCreateSpace({ name: 'Lacquer', visibility: 'public' });
  const id = await page(nora, spaceId, 'Lacquering ash', 'Three coats.');
  const [write, article] = writing(spaceId, id, 'Lacquering ash');
  expect(await nora.wikiPublish(id)).not.toHaveProperty('deskNote');
  const { id: articleId = '' } = (await article()) ?? {};
  await nora.updateSupportKb(articleId, { body: 'Two coats.' });
  await write('Three thin coats.');
  expect(await nora.wikiPublish(id)).toMatchObject({ deskNote: expect.stringContaining('its own text') });
  expect(await article()).toMatchObject({ body: 'Two coats.', published: true });
  await nora.wikiUpdateSpace(spaceId, { members: [{ userId: (await theo.me()).id, role: 'viewer' }] });
  expect(await theo.wikiPage(id)).not.toHaveProperty('deskNote'); // It is about what happens at the next publication.
  await nora.deleteSupportKb(articleId);
  expect(await nora.wikiPublish(id)).toMatchObject({ deskNote: expect.stringContaining('deleted') });
  expect(await article()).toBeUndefined();
});

test('a page that moves is published anew where it goes', async () => {
  const { id: from } = await nora.wikiCreateSpace({ name: 'Open', visibility: 'public' });
  const { id: to } = await nora.wikiCreateSpace({ name: 'Approved', visibility: 'public', approvalRequired: true });
  const id = await page(theo, from, 'Polishing brass', 'With a cloth.');
  await theo.wikiPublish(id);
  const moved = await theo.wikiSavePage(id, { spaceId: to, title: 'Polishing brass', body: 'With vinegar.' });
  expect(moved).toMatchObject({ status: 'draft', pill: 'Draft' });
  expect((await nora.listSupportKb({ q: 'polishing' })).articles).toMatchObject([{ published: false }]);
  expect(await theo.wikiPublish(id)).toMatchObject({ status: 'in_review' });
});

test('who has handed a page in asks for it, and somebody decides while the owner of its space is away', async () => {
  const maya = await signIn(server, 'maya@wickford.test');
  const { id: spaceId } = await maya.wikiCreateSpace({ name: 'Tools', approvalRequired: true });
  const id = await page(maya, spaceId, 'Sharpening');
  expect(await theo.wikiPublish(id)).toMatchObject({ status: 'in_review' });
  const asked = async (client: typeof nora) =>
    (await client.wikiOverview()).attention.find(({ pageId }) => pageId === id)?.detail;
  expect([await asked(maya), await asked(nora)]).toEqual(['Theo Lindqvist asks you to publish it.', undefined]);
  const { id: mayaId } = await maya.me();
  await nora.adminUpdateUser(mayaId, { status: 'disabled' });
  expect(await asked(nora)).toBe('Theo Lindqvist asks you to publish it.');
  expect(await nora.wikiPublish(id)).toMatchObject({ status: 'published' });
  await nora.wikiUpdateSpace(spaceId, { name: 'Tools and jigs' });
  await nora.adminUpdateUser(mayaId, { status: 'active' });
  const { space } = await nora.wikiSpace(spaceId);
  expect(space).toMatchObject({ name: 'Tools and jigs', ownerName: expect.stringContaining('Maya') });
});

test('a question is answered with a passage and its page; what nobody finds stands in the insights', async () => {
  const { id: spaceId } = await nora.wikiCreateSpace({ name: 'Office' });
  const holidays = await page(nora, spaceId, 'Holidays', '# Days\n- Everybody has 27 days of holiday a year.\n');
  await nora.wikiPublish(holidays);
  const draft = 'Everybody has 40 days of holiday a year, says Theo.';
  await page(theo, spaceId, 'Days of holiday', draft);
  const answer = await nora.wikiAsk({ question: 'How many days of holiday do I have?' });
  expect(answer).toMatchObject({
    resolved: true,
    answer: 'Everybody has 27 days of holiday a year.',
    citations: [{ title: 'Holidays' }],
  });
  await nora.wikiFeedback({ eventId: answer.eventId, helpful: true });
  const parking = await page(nora, spaceId, 'Parking', 'Free.\n## Where\nBehind [[the kiln]], near the café.');
  await nora.wikiPublish(parking);
  await nora.wikiSavePage(parking, { spaceId, title: 'Parking', body: 'Nowhere.' });
  expect(await nora.wikiAsk({ question: 'cafe?' })).toMatchObject({ answer: 'Behind the kiln, near the café.' });
  expect(await nora.wikiAsk({ question: 'xylophones' })).toMatchObject({ resolved: false, citations: [] });
  expect((await nora.wikiInsights()).failedSearches).toContainEqual({ query: 'xylophones' });
  await page(theo, spaceId, 'Xylophones', 'We have none.');
  expect((await nora.wikiInsights()).failedSearches).not.toContainEqual({ query: 'xylophones' });
});

test('pasted text becomes a draft for each heading, but for those within code', () => {
  expect(splitMarkdown('Before\n# One\ntext\n```\n# no heading\n```\n## Part\n# Two')).toEqual([
    { title: 'Imported page', body: 'Before' },
    { title: 'One', body: 'text\n```\n# no heading\n```\n## Part' },
    { title: 'Two', body: '' },
  ]);
  const others = '**The** [kiln](x.md)\r\n===\r\nHot.\r\n\r\n<h1 align="center">\r\n  1. Glazes\r\n</h1>\r\nBlue.';
  expect(splitMarkdown(others)).toEqual([
    { title: 'The kiln', body: 'Hot.' },
    { title: '1. Glazes', body: 'Blue.' },
  ]);
});

test('an import that would leave pages nobody can use is refused whole', async () => {
  const { id: spaceId } = await nora.wikiCreateSpace({ name: 'Imports' });
  const refused = (text: string) => refusal(nora.wikiImport({ spaceId, source: 'markdown', text }));
  expect(await refused('# one\n'.repeat(501))).toBe('This text has 501 headings. Import at most 500 at a time.');
  expect(await refused(`# A\n# B\n${'b'.repeat(200_001)}`)).toMatch(/^“B” is too long for one page/);
  expect((await nora.wikiSpace(spaceId)).pages).toEqual([]);
  expect(await nora.wikiImport({ spaceId, source: 'markdown', text: '# one\n'.repeat(120) })).toMatchObject({
    created: 120,
  });
  for (let round = 0; round < 3; round++) doDueJobs(server.store);
  expect((await nora.wikiSpace(spaceId)).pages).toHaveLength(120);
});

test('a page counts what there is in other modules', async () => {
  const { id: spaceId } = await nora.wikiCreateSpace({ name: 'Figures' });
  const id = await page(nora, spaceId, 'The company');
  const blocks = WIKI_BLOCK_SOURCES.map((source) => ({ source, label: '' }));
  pages(server.org).put({ ...pages(server.org).need(id, 'missing'), blocks });
  const shown = (await nora.wikiPage(id)).blocks;
  expect(shown.filter(({ count }) => !count)).toEqual([]);
});
