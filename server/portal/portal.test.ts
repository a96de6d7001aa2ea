import { expect, test } from 'vitest';

import { listRecords, publishRecord } from '../dns/records';
import { refusal, signIn } from '../testing/client';
import { testServer } from '../testing/testServer';
import { createPortal } from './sites';

const server = await testServer();
const nora = await signIn(server);

let made = 0;
async function newPortal(about = {}) {
  made += 1;
  const { id } = await nora.portalCreate({ name: 'Lamps', slug: `lamps-${made}`, ...about });
  return { id, slug: `lamps-${made}` };
}
const spec = (paths: object) => JSON.stringify({ openapi: '3.0.3', paths });
const lamps = { get: { operationId: 'listLamps', summary: 'Lamps', responses: { 200: {} } } };
const pathsOf = async (id: string) => (await nora.portalPages(id)).map(({ path, status }) => `${path} ${status}`);

test('an address belongs to one portal until it is given up, and then still to its organisation', async () => {
  const { id, slug } = await newPortal();
  expect(await refusal(nora.portalCreate({ name: 'Other', slug }))).toContain(`The address ${slug} is taken.`);
  await nora.portalUpdate(id, { slug: `${slug}-new` });
  const next = () => createPortal(server.store, server.store.org('neighbour'), { name: 'Theirs', slug });
  expect(next).toThrow(`The address ${slug} is taken.`);
  await nora.portalCreate({ name: 'Other', slug });
  await nora.portalDelete(id);
  expect(await refusal(nora.portalPages(id))).toBe('This portal no longer exists.');
  expect(await refusal(nora.portalCreate({ name: 'Next', slug: `${slug}-new` }))).toBe('accepted');
});

test('a hostname is checked against the DNS, and a new one counts as unchecked', async () => {
  const { id } = await newPortal();
  expect(await nora.portalCheckDomain(id)).toEqual({ detail: 'Save a custom hostname first.' });
  await nora.portalUpdate(id, { name: 'Renamed', domain: 'docs.opal.test' });
  expect(await nora.portalSite(id)).toMatchObject({ name: 'Renamed', domainStatus: 'unchecked' });
  expect((await nora.portalCheckDomain(id)).detail).toContain('No CNAME record leads from docs.opal.test');
  const record = listRecords(server.store).find(({ host }) => host === 'docs.opal.test');
  publishRecord(server.store, record?.id ?? '', true);
  await nora.portalCheckDomain(id);
  expect((await nora.portalSite(id)).domainStatus).toBe('found');
  await nora.portalUpdate(id, { domain: '' });
  expect(await nora.portalSite(id)).toMatchObject({ domain: '', domainStatus: 'unchecked', domainDetail: '' });
  expect(listRecords(server.store).map(({ host }) => host)).not.toContain('docs.opal.test');
});

test('a new page stands in its folder under its title', async () => {
  const { id } = await newPortal();
  const guide = { path: '/guides/', body: '', status: 'published' } as const;
  await nora.portalCreatePage(id, { ...guide, title: 'Opening hours' });
  await nora.portalCreatePage(id, { ...guide, title: '営業時間' });
  await nora.portalCreatePage(id, { ...guide, path: '/', title: 'Start' });
  expect(await pathsOf(id)).toEqual(['/ published', '/guides/opening-hours published', '/guides/page published']);
});

test('an import makes drafts of its sections, changes pages that are there, and leaves code alone', async () => {
  const { id } = await newPortal();
  const code = '```\n# /not/a | page\n@redirect /nor /this\n```';
  expect(await nora.portalImport(id, `# /a | One\n${code}\n# /b | Two\n@redirect /old /a\n# Heading`)).toEqual({
    created: 2,
    updated: 0,
    redirects: 1,
  });
  const [first, second] = await nora.portalPages(id);
  expect([first?.body, second?.body]).toEqual([code, '# Heading']);
  expect(await nora.portalPublishDrafts(id)).toEqual({ published: 2 });
  expect(await nora.portalReplacedByImport(id, '# /b | Two again\n# /c | New')).toMatchObject([
    { title: 'Two', path: '/b' },
  ]);
  expect(await nora.portalImport(id, '# /b | Two again\r\nText\r\n@redirect /old /b')).toMatchObject({ updated: 1 });
  expect(await pathsOf(id)).toEqual(['/a published', '/b draft']);
  expect(await nora.portalPreview(id, '/old')).toMatchObject({ page: { title: 'Two again', body: 'Text' } });
  expect(await nora.portalRedirects(id)).toHaveLength(1);
});

test.each([
  ['Text alone', '“Text alone” belongs to no page.'],
  ['# /a | One\n@redirect /old', '“@redirect /old”: a path starts with /'],
  ['# /a | One\n# /b c | Two', '“# /b c | Two”: A path starts with /'],
  ['# /a | One\n1\n# /a | Two', 'Two pages of this text have the path /a.'],
  ['@redirect /a /b\n'.repeat(501), 'Import at most 500 at a time.'],
])('an import of %j is refused as a whole', async (markdown, reason) => {
  const { id } = await newPortal();
  expect(await refusal(nora.portalImport(id, markdown))).toContain(reason);
  expect(await pathsOf(id)).toEqual([]);
});

test('redirects that lead in a circle end', async () => {
  const { id } = await newPortal();
  await nora.portalImport(id, '@redirect /a /b\n@redirect /b /a');
  expect((await nora.portalPreview(id, '/a')).page).toBeUndefined();
});

test('a path has one page', async () => {
  const { id } = await newPortal();
  const page = { title: 'One', path: ' /guides/ ', body: '' };
  await nora.portalCreatePage(id, page);
  expect(await refusal(nora.portalCreatePage(id, page))).toContain('“One” has the path /guides/one already.');
});

test('a specification is read with its faults, and a changelog entry tells what is new in it', async () => {
  const { id } = await newPortal();
  expect(await refusal(nora.portalGenerateSdk(id, 'python'))).toContain('Save a spec first.');
  for (const [document, reason] of [
    ['openapi: 3.0.3', 'This is not JSON.'],
    ['{"swagger":"2.0"}', 'not an OpenAPI 3 document'],
    // Each path refers to all operations of the first one.
    [
      spec({
        '/a': lamps,
        ...Object.fromEntries(Array.from({ length: 2000 }, (_, at) => [`/${at}`, { $ref: '#/paths/~1a' }])),
      }),
      'at most 2000',
    ],
  ] as const)
    expect(await refusal(nora.portalSaveSpec(id, { version: '1', document }))).toContain(reason);

  const first = await nora.portalSaveSpec(id, { version: '1', document: spec({ '/lamps': lamps, '/old': lamps }) });
  expect(first.lint.map(({ level, path }) => [level, path])).toEqual([
    ['error', '/lamps'],
    ['error', '/old'],
  ]);
  const next = await nora.portalSaveSpec(id, {
    version: '2',
    document: spec({
      '/lamps': { get: { ...lamps.get, deprecated: true } },
      '/lamps/{sku}': { delete: { responses: { 204: {} } } },
    }).replace(/"([^"]*)"/g, '“$1”'), // So it comes from an iPhone.
  });
  expect(next).toMatchObject({ operationCount: 2, errorCount: 1, warningCount: 2 });
  expect(next.operations[1]).toMatchObject({ operationId: 'delete lamps sku' });
  expect((await nora.portalSpecs(id)).map(({ version }) => version)).toEqual(['2', '1']);

  await nora.portalCreateChangelog(id, { version: '2', title: 'New', fromSpecId: first.id, toSpecId: next.id });
  const [entry] = await nora.portalChangelog(id);
  expect(entry?.diff.map(({ kind, method, path }) => `${kind} ${method} ${path}`)).toEqual([
    'added delete /lamps/{sku}',
    'changed get /lamps',
    'removed get /old',
  ]);
  for (const _ of 'ab') await nora.portalGenerateSdk(id, 'typescript');
  expect(await nora.portalSdks(id)).toMatchObject([
    { version: '2', source: expect.stringContaining('deleteLampsSku') },
  ]);

  await nora.portalDraftGap(id);
  expect((await nora.portalPages(id))[0]).toMatchObject({
    body: expect.stringContaining('`DELETE /lamps/{sku}`: It has no summary.'),
    audience: 'internal',
  });
  expect(await refusal(nora.portalDraftGap(id))).toContain('There is a page for this already');
});

test('a branch publishes its pages once it is approved', async () => {
  const { id } = await newPortal();
  await nora.portalImport(id, '# /a | One\n# /b | Two');
  const [first] = await nora.portalPages(id);
  const branch = await nora.portalCreateBranch(id, { name: 'Rain', pageIds: [first?.id ?? ''] });
  const refused = '“Rain” needs an approval of its present texts before it can be merged.';
  await nora.portalAddReview(branch.id, { body: 'Nearly', decision: 'comment' });
  expect(await refusal(nora.portalMerge(branch.id))).toBe(refused);
  await nora.portalAddReview(branch.id, { body: 'Approved', decision: 'approve' });
  expect(await nora.portalBranches(id)).toMatchObject([{ state: 'approved', pageTitles: ['One'] }]);
  const page = { title: 'One', path: '/a', body: 'Two' };
  await nora.portalSavePage(id, first?.id ?? '', page);
  expect(await refusal(nora.portalMerge(branch.id))).toBe(refused);
  await nora.portalAddReview(branch.id, { body: 'Approved', decision: 'approve' });
  await nora.portalMerge(branch.id);
  expect(await pathsOf(id)).toEqual(['/a published', '/b draft']);
  expect(await refusal(nora.portalMerge(branch.id))).toContain('has been merged already');
  const elsewhere = await newPortal();
  expect(await refusal(nora.portalCreateBranch(elsewhere.id, { name: 'X', pageIds: [first?.id ?? ''] }))).toContain(
    'no longer in the portal',
  );
});

test('whoever publishes all drafts has seen all of them', async () => {
  const { id } = await newPortal();
  await nora.portalImport(id, '# /b | One');
  const seen = { drafts: await nora.portalPages(id) };
  await nora.portalImport(id, '# /a | Half a pa');
  expect(await refusal(nora.portalPublishDrafts(id, seen))).toContain('has changed elsewhere meanwhile');
  expect(await nora.portalPublishDrafts(id, { drafts: await nora.portalPages(id) })).toEqual({ published: 2 });
});

test('a portal that holds pages back publishes none while its API description has errors', async () => {
  const { id } = await newPortal();
  await nora.portalUpdate(id, { blockPublishOnLint: true });
  await nora.portalSaveSpec(id, { version: '1', document: spec({ '/lamps/{sku}': lamps }) });
  await nora.portalImport(id, '# /a | One');
  expect(await refusal(nora.portalPublishDrafts(id))).toContain('Mend the lint errors of spec 1');
});

test('words that a tag parts are found, and read apart', async () => {
  const { id } = await newPortal();
  await nora.portalImport(id, '# /a | Hours\nH<sub>2</sub>O from<br>Monday<ul><li>Nine</li><li>Noon</li></ul>');
  await nora.portalPublishDrafts(id);
  const { citations } = await nora.portalAsk(id, 'monday noon');
  expect(citations[0]?.excerpt).toBe('H2O from Monday Nine Noon');
});

test('a question finds the published pages that are about it, and becomes a page when there are none', async () => {
  const { id } = await newPortal();
  const text = `${'All about glass. '.repeat(30)}Then **dim** the [lamps](/x) slowly.`;
  await nora.portalImport(id, `# /a | Evenings\n${text}\n# /b | Parcels\nHow do I pack it?`);
  const ask = () => nora.portalAsk(id, 'How do I dim the lamp?');
  expect(await ask()).toEqual({ resolved: false, citations: [] });
  const isOpen = async () =>
    (await nora.portalOverview()).attention?.some(({ title }) => title.includes('dim the lamp'));
  expect(await isOpen()).toBe(true);
  await nora.portalPublishDrafts(id);
  const [evenings] = await nora.portalPages(id);
  const keepFor = (audience: 'internal' | 'public') =>
    evenings && nora.portalSavePage(id, evenings.id, { ...evenings, audience });
  await keepFor('internal');
  expect([(await ask()).resolved, await isOpen()]).toEqual([false, true]);
  await keepFor('public');
  const { citations } = await ask();
  expect(citations).toMatchObject([{ path: '/a', excerpt: expect.stringContaining('Then dim the lamps slowly.') }]);
  expect(await isOpen()).toBe(false);
  expect(await nora.portalInsights(id)).toMatchObject({ asksResolved: 1, asksTotal: 3 });
  await nora.portalDraftQuestion(id, 'Do you ship to Norway?');
  expect(await pathsOf(id)).toContain('/questions/do-you-ship-to-norway draft');
  const draft = (question: string) => refusal(nora.portalDraftQuestion(id, question));
  expect([await draft('API とは?'), await draft('API の鍵?')]).toEqual(['accepted', 'accepted']);
  expect(await draft('API とは?')).toContain('There is a page for this already: “API とは?”');
});
