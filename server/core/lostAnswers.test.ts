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

/** What makes something, by all ways in which the server takes a request and answers it. */
const WISHES: Record<string, (client: QvApiClient) => Promise<unknown>> = {
  'a letter': (client) => client.sendMail({ to: [{ email: 'theo@wickford.test' }], subject: 'Lamps' }),
  'a deal': (client) => client.crmCreateDeal({ title: 'Lamps', accountName: 'Tern' }),
  'a notebook': (client) => client.createNotebook({ name: 'Lamps' }),
  'an answer to a ticket': (client) => client.addSupportComment(ticket, { body: 'Lamps' }),
  'an import': (client) => client.wikiImport({ spaceId: wikiSpace, source: 'markdown', text: '# Lamps' }),
  'a role': (client) => client.adminCreateRole({ key: 'lamps', name: 'Lamps' }),
  'a key that is shown once': (client) => client.createRelayKey({ label: 'Lamps' }),
  'a call': (client) => client.createMeetRoom(),
  'a published form': (client) => client.publishForm(form),
  'a document from a file': (client) => client.docsFromDrive({ driveFileId: lamp, forceNew: true }),
  'people from a list': (client) =>
    client.importCampaignContacts({
      audienceId: audience,
      csv: 'email\nlamps@post.test',
      consentText: 'Yes',
      source: 'Fair',
    }),
  'a file': (client) => client.uploadDriveFile({ uri: 'data:text/plain,brass', name: 'brass.txt' }),
};

test.each(Object.entries(WISHES))('%s whose answer got lost is made once', async (_, ask) => {
  loseOneAnswer();
  expect(await refusal(ask(nora))).toContain('Cannot reach the server');
  const made = server.org.lastPlace();
  await ask(newClient(server, device)); // The app was closed meanwhile.
  expect(server.org.lastPlace()).toBe(made);
  await nora.hydrate();
});
