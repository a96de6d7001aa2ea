import { afterAll, beforeAll, expect, test } from 'vitest';

import type { QvApiClient } from '@/api/client';
import { goingOnFrom } from '@/api/goesOnFrom';
import type { Collision } from '@/api/rest';
import { fingerprint } from '@/shared/basics/fingerprint';

import { refusal, signIn } from '../testing/client';
import { startServer, type TestServer } from '../testing/server';
import { checkSeen, onNewest, withOrigin } from './newest';

let server: TestServer;
let [nora, amara] = [] as unknown as [QvApiClient, QvApiClient];
beforeAll(async () => {
  server = await startServer();
  nora = await signIn(server);
  amara = await signIn(server, 'amara@wickford.test');
});
afterAll(() => server.stop());

const organization = async () => {
  const { name, locale, timezone, industry = null, contactPhone = null } = await nora.adminGetOrganization();
  return { name, locale, timezone, industry, contactPhone };
};

test('whoever saves a whole record changes only what they have touched', async () => {
  const before = await organization();
  await amara.adminUpdateOrganization(goingOnFrom(before, { ...before, contactPhone: '+44 1584 1' }));
  await nora.adminUpdateOrganization(goingOnFrom(before, { ...before, industry: 'Lighting' }));
  expect(await organization()).toEqual({ ...before, contactPhone: '+44 1584 1', industry: 'Lighting' });
});

test('where both have changed a field, the later one sees what the other has written, and decides', async () => {
  const before = await organization();
  const late = await signIn(server);
  const own = () => late.adminUpdateOrganization(goingOnFrom(before, { ...before, industry: 'Lamps' }));
  await amara.adminUpdateOrganization({ ...before, industry: 'Design' });
  expect(await refusal(own())).toMatch(/^“Industry” has changed elsewhere meanwhile/);
  expect((await organization()).industry).toBe('Design');

  const seen: Collision[] = [];
  late.setOnCollision(async (collision) => {
    seen.push(collision);
    return { industry: `${collision.theirs.industry} and ${collision.own.industry}` };
  });
  await own();
  expect(seen).toMatchObject([{ before, theirs: { industry: 'Design' }, own: { industry: 'Lamps' } }]);
  expect((await organization()).industry).toBe('Design and Lamps');
});

test('whoever puts together what they were shown and their own is not asked again, until that changes', async () => {
  const before = await organization();
  let asked = 0;
  nora.setOnCollision(async () => {
    asked++;
    return null;
  });
  const save = (industry: string) =>
    refusal(nora.adminUpdateOrganization(goingOnFrom(before, { ...before, industry })));
  await amara.adminUpdateOrganization({ ...before, industry: 'Glass' });
  await save('Lamps');
  await save('Lamps'); // They have chosen neither yet.
  expect([await save('Lamps and glass'), asked]).toEqual(['accepted', 2]);
  await amara.adminUpdateOrganization({ ...before, industry: 'Wood' });
  await save('Lamps and metal');
  expect([(await organization()).industry, asked]).toEqual(['Wood', 3]);
});

test('a request that says nothing of what it goes on from is taken as it is', async () => {
  const before = await organization();
  await amara.adminUpdateOrganization({ ...before, industry: 'Photography' });
  await nora.adminUpdateOrganization(before);
  expect(await organization()).toEqual(before);
});

test('settings that are read under other names are kept from each other, too', async () => {
  nora.setOnCollision(async () => null);
  await nora.patchCampaignSettings({ fromName: 'Wickford lamps' });
  const late = nora.patchCampaignSettings(goingOnFrom({ fromName: '' }, { fromName: 'Nora' }));
  expect(await refusal(late)).toMatch(/^“From name” has changed elsewhere meanwhile/);
});

test('a name that somebody else has given meanwhile is not replaced unseen', async () => {
  nora.setOnCollision(async () => null);
  const change = <Fields extends object>(fields: Fields) =>
    goingOnFrom({ name: 'Old', label: 'Old', title: 'Old' }, fields);
  const [space] = (await nora.listChatSpaces()).filter(({ name }) => name);
  const [audience] = await nora.listAudiences();
  const [key] = await nora.listRelayKeys();
  const [node] = (await nora.listDrive('my')).nodes;
  const [doc] = (await nora.listDocs()).documents;
  const late = [
    nora.updateChatSpace(space?.id ?? '', change({ name: 'New' })),
    nora.renameAudience(audience?.id ?? '', 'New', 'Old'),
    nora.patchRelayKey(key?.id ?? '', change({ label: 'New' })),
    nora.renameDriveNode(node?.id ?? '', 'New', 'Old'),
    nora.updateDoc(doc?.id ?? '', change({ title: 'New' })),
  ];
  for (const refused of await Promise.all(late.map(refusal)))
    expect(refused).toMatch(/^“(Name|Label|Title)” has changed elsewhere/);
});

test('a right is asked of what comes of a change, and no handler can ask it of the request', () => {
  const isOff = JSON.stringify({ enabled: fingerprint(false) });
  const request = () =>
    withOrigin({ id: 'a', enabled: false }, { enabled: false }, isOff) as unknown as { enabled: boolean };
  const [change, early] = [request(), request()];
  expect(onNewest({ id: 'a', enabled: true }, change).enabled).toBe(true);
  expect(() => change.enabled).toThrow('“enabled” is read of the request');
  expect(early.enabled).toBe(false);
  expect(() => onNewest({ id: 'a', enabled: true }, early)).toThrow('“enabled” is read of the request');
});

test('a copy of a step still knows what its sender has seen', () => {
  const step = withOrigin({}, {}, JSON.stringify({ status: fingerprint('draft') }));
  expect(() => checkSeen({ status: 'live' }, { ...step })).toThrow('This has changed elsewhere meanwhile.');
  expect(() => checkSeen({ status: 'draft' }, { ...step })).not.toThrow();
});

test('nobody learns what a record holds beside the fields that the request may change', async () => {
  const [ines] = (await nora.listContacts({ q: 'ines' })).contacts;
  const curious = { notes: 'Moves in March.', starredBy: ['nobody'] };
  const request = nora.updateContact(ines?.id ?? '', goingOnFrom({ ...curious, starredBy: ['somebody'] }, curious));
  expect(
    await request.then(
      () => 'accepted',
      ({ body }) => body,
    ),
  ).toBe('accepted');
});
