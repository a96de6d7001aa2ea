import { afterEach, expect, test, vi } from 'vitest';

import type { QvApiClient } from '@/api/client';

import { OWNER, PASSWORD } from '../demo';
import { loseOneAnswer, newClient, newDevice, refusal } from '../testing/client';
import { testServer } from '../testing/testServer';

const server = await testServer();
afterEach(() => vi.unstubAllGlobals());
const device = newDevice();
const nora = newClient(server, device);
await nora.login(OWNER, PASSWORD);

const { id: ticket } = await nora.createSupportTicket({ subject: 'A hum', requesterEmail: 'helen@lumen.test' });
const { id: wikiSpace } = await nora.wikiCreateSpace({ name: 'Fair' });
const { id: form } = await nora.createForm({ name: 'Fair' });
const { id: audience } = await nora.createAudience('Fair');
const { id: lamp } = await nora.uploadDriveFile({ uri: 'data:text/plain,opal', name: 'opal.txt' });

/** What makes something, by all ways in which the server takes a request and answers it. What has no word can't be corrected. */
const WISHES: Record<string, (client: QvApiClient, word: string) => Promise<unknown>> = {
  'a letter': (client, subject) => client.sendMail({ to: [{ email: 'theo@wickford.test' }], subject }),
  'a deal': (client, title) => client.crmCreateDeal({ title, accountName: 'Tern' }),
  'a notebook': (client, name) => client.createNotebook({ name }),
  'an answer to a ticket': (client, body) => client.addSupportComment(ticket, { body }),
  'an import': (client, title) => client.wikiImport({ spaceId: wikiSpace, source: 'markdown', text: `# ${title}` }),
  'a role': (client, name) => client.adminCreateRole({ key: name.toLowerCase(), name }),
  'a key that is shown once': (client, label) => client.createRelayKey({ label }),
  'a call': (client) => client.createMeetRoom(),
  'a published form': (client) => client.publishForm(form),
  'a document from a file': (client) => client.docsFromDrive({ driveFileId: lamp, forceNew: true }),
  'people from a list': (client, name) =>
    client.importCampaignContacts({
      audienceId: audience,
      csv: `email\n${name}@post.test`,
      consentText: 'Yes',
      source: 'Fair',
    }),
  'a file': (client) => client.uploadDriveFile({ uri: 'data:text/plain,brass', name: 'brass.txt' }),
};

test.each(Object.entries(WISHES))('%s whose answer got lost is made once', async (_, ask) => {
  const lose = async (word: string) => {
    loseOneAnswer();
    expect(await refusal(ask(nora, word))).toContain('Cannot reach the server');
    return server.org.lastPlace();
  };
  const made = await lose('Lamps');
  await ask(newClient(server, device), 'Lamps'); // The app was closed meanwhile.
  expect(server.org.lastPlace()).toBe(made);
  await nora.hydrate();
  if (ask.length < 2) return;

  const misspelt = await lose('Shdaes');
  expect(await refusal(ask(nora, 'Shades'))).toContain('Your first try has arrived after all');
  expect(server.org.lastPlace()).toBe(misspelt);
  await ask(nora, 'Shades');
  expect(server.org.lastPlace()).toBeGreaterThan(misspelt);
});
