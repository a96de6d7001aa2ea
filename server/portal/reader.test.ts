import { expect, test } from 'vitest';

import { DAY } from '@/shared/basics/durations';

import { passTime } from '../core/clock';
import { signIn } from '../testing/client';
import { testServer } from '../testing/testServer';

const server = await testServer();
const nora = await signIn(server);

const { id } = await nora.portalCreate({ name: 'Lamps <1>', slug: 'lamps' });
const PAGES = `# /start | Start
<script>alert(1)</script> [bad](javascript:alert(1)) [next](/brass) [away](https://opal.test)

[How to begin](#how-to-begin-1)

## How to begin?
## How *to* begin
<!-- Ask
 
Theo --><b onclick="alert(1)">Soon</div>
# /brass | Brass
A dry cloth.
# /staff | Staff
Secrets of brass.
@redirect /old /brass
@redirect /draft /brass`;
await nora.portalImport(id, PAGES);
await nora.portalPublishDrafts(id);
const staff = (await nora.portalPages(id)).find(({ path }) => path === '/staff');
if (staff) await nora.portalSavePage(id, staff.id, { ...staff, audience: 'internal' });
await nora.portalImport(id, '# /draft | Draft\nMore brass.');
await nora.portalUpdate(id, { status: 'live', accessMode: 'public' });

async function read(path: string, fields?: Record<string, string>) {
  const answer = await fetch(`${server.origin}/read/lamps${path}`, {
    ...(fields && { method: 'POST', body: new URLSearchParams(fields) }),
  });
  return {
    status: answer.status,
    url: answer.url.replace(`${server.origin}/read/lamps`, ''),
    text: await answer.text(),
  };
}

test('only a live public portal can be read, and of it only what is published for everybody', async () => {
  const open = async () => (await read('')).status;
  await nora.portalUpdate(id, { status: 'draft' });
  expect(await open()).toBe(404);
  await nora.portalUpdate(id, { status: 'live', accessMode: 'partner' });
  expect([await open(), (await read('/brass')).status]).toEqual([404, 404]);
  await nora.portalUpdate(id, { accessMode: 'public' });
  const { text } = await read('');
  expect(text).toContain('Lamps &lt;1&gt;');
  expect(text).toContain('href="/read/lamps/brass"');
  expect(text).not.toMatch(/Staff|Draft/);
  expect((await read('/staff')).status).toBe(404);
  // A new page stands at the old path. Until it is published, the old links go on.
  expect((await read('/draft')).url).toBe('/brass');
});

test('what a page holds is text: it runs nothing, and its links stay in the portal', async () => {
  const { text } = await read('/start');
  expect(text).toContain('&lt;script&gt;');
  expect(text).not.toMatch(/<script|href="javascript/);
  expect(text).toContain('href="/read/lamps/brass"');
  expect(text).toContain('href="https://opal.test"');
  expect(text).toContain('<h2 id="how-to-begin-1">');
  expect(text).toContain('<p><b>Soon</b></p>');
  expect(text).not.toContain('Theo');
});

test('a long changelog comes in parts, the newest changes first', async () => {
  for (let at = 1; at <= 12; at++) await nora.portalCreateChangelog(id, { version: `${at}`, title: 'Brighter' });
  const told = ({ text }: { text: string }) =>
    [...text.matchAll(/(\d+) · Brighter/g)].map(([, version]) => Number(version));
  const first = await read('');
  expect(told(first)).toEqual([12, 11, 10, 9, 8, 7, 6, 5, 4, 3]);
  const [, next = ''] = first.text.match(/href="\/read\/lamps([^"]*)">Earlier changes/) ?? [];
  const last = await read(next);
  expect([told(last), last.text.includes('Earlier changes')]).toEqual([[2, 1], false]);
});

test('readers find an answer, say whether it helped, and are counted', async () => {
  await read('/start');
  const before = await nora.portalInsights(id);
  expect((await read('?q=How+do+I+clean+brass%3F')).text).toContain('A dry cloth.');
  expect((await read('?q=brass')).text).not.toMatch(/Secrets|More brass/);
  expect((await read('?q=%3Cb%3E+submarine')).text).toContain('No page has these words.');
  expect([(await read('/old')).url, (await read('/')).url]).toEqual(['/brass', '']);
  expect((await read('/brass', { helpful: 'false' })).text).toContain('Thank you.');
  expect((await read('/brass', { helpful: 'maybe' })).status).toBe(400);
  const after = await nora.portalInsights(id);
  expect([after.pageViews30d - before.pageViews30d, after.searchesMissed, after.helpful, after.notHelpful]).toEqual([
    1, 1, 0, 1,
  ]);
  expect(after.topPages?.map(({ path }) => path)).toEqual(expect.arrayContaining(['/start', '/brass']));

  passTime(29 * DAY);
  expect((await nora.portalInsights(id)).pageViews30d).toBe(after.pageViews30d);
  passTime(DAY);
  expect(await nora.portalInsights(id)).toMatchObject({ pageViews30d: 0, topPages: [] });
});
