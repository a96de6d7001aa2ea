import { doDueJobsInTurn } from '../../server/core/jobs';
import { startServer } from '../../server/testing/server';
import { headersOf, send, smallRequest, waitDuring } from './asking';

const READERS = 124;
/** As many as a letter may have, and as long as it may be. */
const [MOST_LINKS, LONGEST] = [500, 200_000];

const link = (at: number) => `<a href="https://lumen.test/${at}?a=1&amp;b=2">Lamp</a>`;

const LETTERS = {
  links: Array.from({ length: MOST_LINKS }, (_, at) => link(at)).join('A lamp of glass stands here. '.repeat(12)),
  names: 'Hello {{first_name}} '.repeat(MOST_LINKS),
  signs: '&amp;'.repeat(LONGEST / 5),
};

/** What others wait for while long letters, which were accepted already, go out to their readers. */
export async function largestLetters() {
  const server = await startServer();
  const askSmall = smallRequest(server);
  async function ask(method: string, path: string, body: object) {
    const answer = await send(server, method, `/api/v1${path}`, headersOf(server), JSON.stringify(body));
    if (answer.status >= 300) throw new Error(`${method} ${path}: ${answer.text}`);
    return answer.text ? JSON.parse(answer.text) : {};
  }
  await ask('PATCH', '/marketing/settings', { overageEnabled: true, frequencyCapHours: 0, doubleOptIn: false });
  const { id: audienceId } = await ask('POST', '/marketing/audiences', { name: 'Readers' });
  const csv = Array.from({ length: READERS }, (_, at) => `reader${at}@lumen.test,Kim,vip`).join('\n');
  await ask('POST', '/marketing/contacts/import', { audienceId, csv, consentText: 'News', source: 'Fair' });

  const figures = [];
  for (const [name, html] of Object.entries(LETTERS)) {
    const letter = { name, subject: name, html: `<p>${html}</p>`.slice(0, LONGEST), audienceId };
    const { id } = await ask('POST', '/marketing/campaigns', letter);
    const { longest } = await waitDuring(askSmall, async () => {
      await ask('POST', `/marketing/campaigns/${id}/send`, {});
      await doDueJobsInTurn(server.store);
    });
    figures.push({ what: `A campaign full of ${name} to ${READERS} people`, value: longest });
  }
  await server.stop();
  return figures;
}
