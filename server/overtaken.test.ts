import { randomUUID } from 'node:crypto';

import { afterAll, beforeAll, expect, test } from 'vitest';

import type { QvApiClient } from '@/api/client';
import { havingSeen } from '@/api/goesOnFrom';

import { refusal, signIn } from './testing/client';
import { startServer, type TestServer } from './testing/server';

let server: TestServer;
let [nora, phone, amara] = [] as unknown as [QvApiClient, QvApiClient, QvApiClient];
beforeAll(async () => {
  server = await startServer();
  nora = await signIn(server);
  phone = await signIn(server);
  amara = await signIn(server, 'amara@wickford.test');
});
afterAll(() => server.stop());

/** What Nora has on her screen, what Amara or her own phone does meanwhile, and what Nora then taps. */
type Step<Shown> = {
  shown: () => Promise<Shown>;
  meanwhile: (shown: Shown) => Promise<unknown>;
  tap: (shown: Shown) => Promise<unknown>;
};
const step = <Shown>(shown: Step<Shown>['shown'], meanwhile: Step<Shown>['meanwhile'], tap: Step<Shown>['tap']) =>
  ({ shown, meanwhile, tap }) as Step<unknown>;

const newRule = () =>
  nora.createAutomationRule({
    name: 'Tell them',
    enabled: false,
    trigger: { type: 'item_created' },
    actions: [{ type: 'notify', config: { message: 'New work' } }],
  });

const newFolder = (parentId?: string) => nora.createDriveFolder(`Folder ${randomUUID()}`, parentId);

const STEPS: Record<string, Step<unknown>> = {
  'a folder is deleted for good that has been brought back': step(
    async () => {
      const { id } = await newFolder();
      await nora.trashDriveNode(id);
      return nora.getDriveNode(id);
    },
    async ({ id }) => {
      await phone.restoreDriveNode(id);
      await phone.createDriveFolder('New', id);
      await phone.trashDriveNode(id);
    },
    (node) => nora.deleteDriveNode(node),
  ),
  'the trash is emptied into which something else has been thrown': step(
    async () => {
      await nora.trashDriveNode((await newFolder()).id);
      return (await nora.listDrive('trash')).nodes;
    },
    async () => phone.trashDriveNode((await newFolder()).id),
    (nodes) => nora.emptyDriveTrash(nodes),
  ),
  'something is moved to a folder that strangers can open by now': step(
    async () => (await nora.listDrive('my', (await newFolder((await newFolder()).id)).id)).breadcrumbs,
    ([top]) => phone.createDrivePublicLink(top?.id ?? ''),
    async ([, folder]) => nora.moveDriveNode((await newFolder()).id, folder?.id ?? '', folder),
  ),
  'a letter is deleted for good that somebody writes on': step(
    async () => {
      const { id } = await nora.createDoc({ title: 'Offer' });
      await nora.trashDoc(id);
      return nora.getDoc(id);
    },
    ({ id }) => phone.restoreDoc(id),
    (doc) => nora.deleteDoc(doc),
  ),
  'a rule is deleted that has been put to use': step(
    newRule,
    ({ id }) => amara.updateAutomationRule(id, { enabled: true }),
    (rule) => nora.deleteAutomationRule(rule),
  ),
  'a rule is switched on that calls an address by now': step(
    newRule,
    ({ id }) => amara.updateAutomationRule(id, { actions: [{ type: 'webhook', config: { url: 'https://a.test' } }] }),
    (rule) => nora.updateAutomationRule(rule.id, havingSeen(rule, { enabled: true })),
  ),
};

test.each(Object.entries(STEPS))('%s: not before the person has seen that', async (_, { shown, meanwhile, tap }) => {
  const before = await shown();
  await meanwhile(before);
  expect(await refusal(tap(before))).toMatch(/ (meanwhile|by now|not in the trash)/);
  // Nobody is in the way of somebody who has nothing old before them.
  expect(await refusal(tap(await shown()))).toBe('accepted');
});
