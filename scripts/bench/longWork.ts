import { randomUUID } from 'node:crypto';

import { DAY } from '@/shared/basics/durations';

import { doDueJobsInTurn } from '../../server/core/jobs';
import { personAt } from '../../server/demo/people';
import { startServer } from '../../server/testing/server';
import { headersOf, send, smallRequest, waitDuring } from './asking';
import type { Figure } from './figures';

/** How long others may wait meanwhile. */
const MOST = 200;

const lines = (count: number, write: (at: number) => string) => Array.from({ length: count }, (_, at) => write(at));

/** What people do now and then and what takes long, while somebody else goes on working. */
export async function longWork(): Promise<Figure[]> {
  const server = await startServer();
  const { store, org } = server;
  const figures: Figure[] = [];

  async function ask(method: string, path: string, body?: object) {
    const { status, text } = await send(
      server,
      method,
      `/api/v1${path}`,
      headersOf(server),
      body && JSON.stringify(body),
    );
    if (status >= 300) throw new Error(`${method} ${path}: ${text}`);
    return text ? JSON.parse(text) : {};
  }
  async function during(what: string, ...asked: Parameters<typeof ask>) {
    const work = () => ask(...asked).then(() => doDueJobsInTurn(store));
    const { longest } = await waitDuring(smallRequest(server), work);
    figures.push({ what: `The longest wait of a colleague during ${what}`, value: longest, unit: 'ms', most: MOST });
  }

  await ask('PATCH', '/marketing/settings', { overageEnabled: true, doubleOptIn: false });
  const { id: audienceId } = await ask('POST', '/marketing/audiences', { name: 'Everybody' });
  const csv = lines(10_000, (at) => `reader${at}@lumen.test,Kim,vip`).join('\n');
  const agreed = { audienceId, csv, consentText: 'News', source: 'Fair' };
  await during('an import of 10,000 people', 'POST', '/marketing/contacts/import', agreed);
  const letter = { name: 'News', subject: 'News', html: '<p>Hello {{first_name}}</p>', audienceId };
  const { id } = await ask('POST', '/marketing/campaigns', letter);
  await during('a campaign to them', 'POST', `/marketing/campaigns/${id}/send`, {});
  await during('a copy of their list', 'POST', `/marketing/audiences/${audienceId}/duplicate`, {});
  await during('its end', 'DELETE', `/marketing/audiences/${audienceId}`);

  const page = 'A lamp of glass stands here. '.repeat(130);
  const { id: spaceId } = await ask('POST', '/wiki/spaces', { name: 'Imported' });
  const text = lines(500, (at) => `# Page ${at}\n\n${page}\n\n`).join('');
  await during('an import of 500 wiki pages', 'POST', '/wiki/import', { spaceId, source: 'markdown', text });

  for (let at = 0; at < 100; at++) await ask('POST', '/notes', { title: `Lamps ${at}`, body: page.repeat(25) });
  await during('a question to 100 long notes', 'POST', '/notes/ask', {
    q: 'Which lamp of glass stands where, and who made it?',
  });

  const { id: projectId } = JSON.parse(
    await (await send(server, 'GET', '/api/v1/projects', headersOf(server))).text,
  )[0];
  const trigger = { type: 'item_created' };
  const actions = [{ type: 'notify', config: { message: 'A new lamp' } }];
  for (let at = 0; at < 100; at++)
    await ask('POST', '/automation', { name: `Rule ${at}`, projectId, trigger, actions });
  const item = { title: 'Lamp', assigneeId: personAt(org).id };
  await during('a new item of which 100 rules tell somebody', 'POST', `/projects/${projectId}/items`, item);

  store.transaction(() => {
    const rooms = org.records<{ id: string }>('meet-room');
    const about = { listedUntil: new Date(Date.now() + DAY).toISOString(), memberUserIds: [personAt(org).id] };
    const [sample] = rooms.all();
    for (let at = 0; at < 10_000; at++) rooms.put({ ...sample, ...about, ...{ code: `many-${at}` }, id: randomUUID() });
  });
  await during('a list of 10,000 meetings', 'GET', '/meet/rooms?filter=upcoming');
  await server.stop();
  return figures;
}
