import { expect, test } from 'vitest';

import type { Workbook } from '@/shared';

import { users } from '../core/session';
import { refusal, signIn } from '../testing/client';
import { testServer } from '../testing/testServer';

const server = await testServer();
const nora = await signIn(server);
const theo = await signIn(server, 'theo@wickford.test');
const amara = await signIn(server, 'amara@wickford.test');
const principalOf = (name: string) => `user:${users(server.org).where({ email: `${name}@wickford.test` })[0]?.id}`;

const saying = (text: string) => ({
  type: 'doc',
  content: [{ type: 'paragraph', content: [{ type: 'text', text }] }],
});
const titles = (files: { title: string }[]) => files.map(({ title }) => title);

test('a document is written, counted and found by its words, and lists leave its content out', async () => {
  const { id, content, wordCount } = await nora.createDoc({ title: ' Brass for hotels ' });
  expect([content, wordCount]).toEqual([{ type: 'doc', content: [{ type: 'paragraph' }] }, 0]);
  const saved = await nora.updateDoc(id, { content: saying('Two pendants  over\u00a0the counter') });
  expect(saved).toMatchObject({
    title: 'Brass for hotels',
    wordCount: 5,
    charCount: 30,
    myPermission: 'owner',
    lastEditedByName: 'Nora Wickford',
  });
  const { documents, total } = await nora.listDocs({ q: 'pendants count' });
  expect([titles(documents), total, documents[0]?.plainText]).toEqual([['Brass for hotels'], 1, saved.plainText]);
  expect(documents[0]).not.toHaveProperty('content');

  await nora.updateDoc(id, { title: 'Brass for inns' });
  expect((await nora.listDocs({ q: 'inns pendants' })).total).toBe(1);
  expect(await refusal(nora.updateDoc(id, { title: '  ' }))).toBe('Title: Required');
});

test('words beside a line break or a block of code are found and counted', async () => {
  const text = (words: string) => ({ type: 'text', text: words });
  const paragraph = { type: 'paragraph', content: [text('12 Lane'), { type: 'hardBreak' }, text('London')] };
  const content = { type: 'doc', content: [{ type: 'codeBlock', content: [text('npm start')] }, paragraph] };
  await nora.createDoc({ title: 'Address', content });
  const { documents } = await nora.listDocs({ q: 'start 12 London' });
  expect(documents).toMatchObject([{ plainText: 'npm start\n12 Lane\nLondon', wordCount: 5, charCount: 24 }]);
});

test('a large document is read beside the server, and saved as a small one is', async () => {
  const { id } = await nora.createDoc({ title: 'Handbook' });
  const content = saying(`Samarium ${'lamp '.repeat(200_000)}`);
  expect(await nora.updateDoc(id, { content })).toMatchObject({ content, wordCount: 200_001 });
  expect(titles((await nora.listDocs({ q: 'samarium' })).documents)).toEqual(['Handbook']);
  const patch = (payload: string) =>
    server.app.inject({
      method: 'PATCH',
      url: `/api/v1/docs/${id}`,
      payload,
      headers: { 'content-type': 'application/json', authorization: `Bearer ${nora.accessToken}` },
    });
  const broken = await patch(`{"content":"${'x'.repeat(600_000)}`);
  expect([broken.statusCode, broken.json().message]).toEqual([400, 'This is not JSON.']);
  expect((await nora.getDoc(id)).wordCount).toBe(200_001);
});

test('whoever has a file shared with them does with it what they may, and a star is their own', async () => {
  const { id } = await nora.createSheet({ title: 'Orders' });
  expect(await refusal(theo.getSheet(id))).toBe('This spreadsheet no longer exists.');
  const share = (principal: string) => nora.shareSheet(id, { principal, permission: 'view' });
  expect((await share(principalOf('theo'))).shares).toEqual([{ principal: principalOf('theo'), permission: 'view' }]);
  expect(await refusal(share('user:nobody'))).toBe('Choose somebody who belongs to your organization.');
  expect(await refusal(share(principalOf('owner')))).toBe('Nora Wickford owns this already.');
  expect(await refusal(share(principalOf('jun')))).toBe(
    'Jun Takeda is not assigned to Productivity, and could not open this. An admin assigns people in Admin → Organization.',
  );

  expect(await refusal(theo.updateSheet(id, { title: 'Mine' }))).toBe('You can read “Orders”, but not change it.');
  expect(await refusal(theo.saveSheetVersion(id))).toBe('You can read “Orders”, but not change it.');
  expect(await refusal(theo.shareSheet(id, { principal: principalOf('theo'), permission: 'edit' }))).toContain(
    'not change',
  );
  const before = (await nora.getSheet(id)).updatedAt;
  expect(await theo.starSheet(id, true)).toMatchObject({ starred: true, updatedAt: before, sheetCount: 1 });
  expect((await nora.getSheet(id)).starred).toBe(false);

  const listed = async (criteria: Parameters<typeof theo.listSheets>[0]) =>
    titles((await theo.listSheets(criteria)).spreadsheets).includes('Orders');
  const all = [{}, { ownedByMe: true }, { sharedWithMe: true }, { starred: true }, { starred: true, trashed: true }];
  expect(await Promise.all(all.map(listed))).toEqual([false, false, true, true, false]);

  await nora.shareSheet(id, { principal: principalOf('theo'), permission: 'edit' });
  await theo.updateSheet(id, { title: 'Our orders' });
  expect(await refusal(theo.trashSheet(id))).toBe('Only the owner of “Our orders” can do this.');
  expect((await nora.unshareSheet(id, principalOf('theo'))).shares).toEqual([]);
  expect((await theo.listSheets({ starred: true })).total).toBe(0);
});

test('what is thrown away is its owner’s alone, comes back with its sharing, and is deleted with all that belongs to it', async () => {
  const { id } = await nora.createPresentation({ title: 'Spring' });
  const total = async (criteria: object) => (await nora.listPresentations(criteria)).total;
  const own = await total({});
  await nora.savePresentationVersion(id);
  await nora.trashPresentation(id);
  expect([await total({}), await total({ trashed: true, q: 'spring' })]).toEqual([own - 1, 1]);
  await nora.restorePresentation(id);
  expect(await nora.getPresentation(id)).toMatchObject({ title: 'Spring', slideCount: 2 });
  await nora.trashPresentation(id);
  await nora.deletePresentation(id);
  expect(await refusal(nora.getPresentation(id))).toBe('This presentation no longer exists.');
});

test('nobody’s words are gone for good: what somebody else wrote is kept, and a restore can be undone', async () => {
  const { id } = await nora.createDoc({ title: 'Minutes', content: saying('by Nora') });
  await nora.shareDoc(id, { principal: principalOf('theo'), permission: 'edit' });
  await nora.updateDoc(id, { content: saying('by Nora, longer') });
  await theo.updateDoc(id, { content: saying('by Theo') });
  const [kept, ...others] = await nora.listDocVersions(id);
  expect([kept, others]).toMatchObject([{ createdByName: 'Nora Wickford', wordCount: 3 }, []]);

  const restored = await nora.restoreDocVersion(id, kept?.id ?? '');
  expect(restored).toMatchObject({ title: 'Minutes', plainText: 'by Nora, longer' });
  const [undo] = await nora.listDocVersions(id);
  expect(undo?.createdByName).toBe('Theo Lindqvist');
  expect(await nora.restoreDocVersion(id, undo?.id ?? '')).toMatchObject({ content: saying('by Theo') });
  const elsewhere = await nora.createDoc({ title: 'Other' });
  expect(await refusal(nora.restoreDocVersion(elsewhere.id, kept?.id ?? ''))).toBe('This version no longer exists.');
});

test('two who write at once leave their latest texts, and what they wrote before they opened the document again', async () => {
  const { id } = await nora.createDoc({ title: 'At once' });
  await nora.shareDoc(id, { principal: principalOf('theo'), permission: 'edit' });
  const write = async (writer: typeof nora, words: string) => writer.updateDoc(id, { content: saying(words) });
  const kept = async () => (await nora.listDocVersions(id)).map(({ wordCount }) => wordCount);
  await Promise.all([nora.getDoc(id), theo.getDoc(id)]);
  await write(nora, 'one');
  await write(theo, 'one two');
  await write(nora, 'one two three');
  await write(theo, 'one two three four');
  expect(await kept()).toEqual([3, 2]);
  await nora.getDoc(id);
  await write(nora, 'anew');
  await write(theo, 'over it');
  expect(await kept()).toEqual([1, 4, 3]);
});

test('what somebody has written on one device outlives an older text from their other one', async () => {
  const phone = await signIn(server);
  const { id } = await nora.createDoc({ title: 'On two devices' });
  await nora.updateDoc(id, { content: saying('a long morning of work') });
  await nora.updateDoc(id, { content: saying('a long morning of good work') });
  await phone.updateDoc(id, { content: saying('old') });
  expect((await nora.listDocVersions(id)).map(({ wordCount }) => wordCount)).toEqual([6]);
});

test('nobody writes over what they have not seen, and reads what it is', async () => {
  const { id, updatedAt: basedOn } = await nora.createDoc({ title: 'Agenda' });
  await nora.shareDoc(id, { principal: principalOf('theo'), permission: 'edit' });
  const theirs = await theo.updateDoc(id, { content: saying('by Theo'), basedOn });
  const unseen = nora.updateDoc(id, { content: saying('by Nora'), basedOn });
  await expect(unseen).rejects.toMatchObject({ status: 409, body: { newest: { content: saying('by Theo') } } });
  await nora.updateDoc(id, { content: saying('by both'), basedOn: theirs.updatedAt });
  await nora.updateDoc(id, { content: saying('by both, again'), basedOn }); // The answer to the last save got lost.
  expect((await theo.getDoc(id)).plainText).toBe('by both, again');
});

test('two windows of one browser are two editors: neither writes over the other, and both texts are kept', async () => {
  const { id, updatedAt: basedOn } = await nora.createDoc({ title: 'Two windows' });
  await nora.updateDoc(id, { content: saying('one'), basedOn, editor: 'left' });
  const unseen = { content: saying('one two'), basedOn, editor: 'right' };
  const newest = { content: saying('one'), heard: { left: expect.stringMatching(/^20/) } };
  await expect(nora.updateDoc(id, unseen)).rejects.toMatchObject({ body: { newest } });
  const { updatedAt } = await nora.getDoc(id);
  await nora.updateDoc(id, { ...unseen, basedOn: updatedAt });
  expect((await nora.listDocVersions(id)).map(({ wordCount }) => wordCount)).toEqual([1]);
});

test('who goes on in a file that they have thrown away does so in two windows, too', async () => {
  const { id } = await nora.createDoc({ title: 'Thrown away' });
  await nora.trashDoc(id);
  const { updatedAt: basedOn } = await nora.getDoc(id);
  await nora.updateDoc(id, { content: saying('one'), basedOn, editor: 'left' });
  const { updatedAt } = await nora.getDoc(id);
  await nora.updateDoc(id, { content: saying('one two'), basedOn: updatedAt, editor: 'right' });
  expect((await nora.getDoc(id)).plainText).toBe('one two');
});

test('comments come from those who may comment', async () => {
  const { id } = await nora.createDoc({ title: 'Draft' });
  await nora.shareDoc(id, { principal: principalOf('theo'), permission: 'comment' });
  await nora.shareDoc(id, { principal: principalOf('amara'), permission: 'view' });
  const comment = { anchor: { type: 'document' }, body: ' Shorter? ' };
  const { id: commentId } = await theo.addDocComment(id, comment);
  expect(await refusal(amara.addDocComment(id, comment))).toBe('You can read “Draft”, but not comment on it.');
  expect(await amara.listDocComments(id)).toMatchObject([
    { id: commentId, authorName: 'Theo Lindqvist', body: 'Shorter?', resolved: false, replies: [] },
  ]);
});

test('a new file takes over what its template holds', async () => {
  const [, budget] = await nora.listSheetTemplates();
  const { workbook } = await nora.createSheet({ title: 'Fair', templateId: budget?.id });
  const { sheetOrder, sheets } = workbook as Workbook;
  expect(sheets[sheetOrder[0] ?? '']?.cellData[1]?.[1]).toEqual({ f: '=SUM(B3:B1000)' });

  const made = await nora.createDocTemplate({ title: 'Offer', content: saying('Dear') });
  expect((await nora.listDocTemplates()).at(-1)).toEqual({ ...made, category: 'General', description: null });
  expect(await nora.createDoc({ title: 'To Lumen', templateId: made.id })).toMatchObject({ plainText: 'Dear' });
  expect(await refusal(nora.createDoc({ title: 'x', templateId: 'x' }))).toBe('This template no longer exists.');
});

test('a file in Drive becomes a document once, for the person who opened it, and stays as it is', async () => {
  const bytes = { uri: 'data:text/markdown,%23 Oslo', name: 'Oslo.md', type: 'text/markdown' };
  const file = await nora.uploadDriveFile(bytes);
  await nora.shareDriveNode(file.id, { type: 'user', email: 'theo@wickford.test', role: 'viewer' });
  const [first, second] = await Promise.all([1, 2].map(() => nora.docsFromDrive({ driveFileId: file.id })));
  expect(first).toMatchObject({ id: second?.id, title: 'Oslo', plainText: 'Oslo', sourceDriveFileId: file.id });
  const linked = async (client: typeof nora) => (await client.getDriveNode(file.id)).linkedDocId;
  expect([await linked(nora), await linked(theo)]).toEqual([first?.id, undefined]);

  const { id, myPermission } = await theo.docsFromDrive({ driveFileId: file.id });
  expect([id === first?.id, myPermission, await linked(theo)]).toEqual([false, 'owner', id]);
  expect(await refusal(theo.slidesFromDrive({ driveFileId: file.id }))).toContain('“Oslo.md” cannot be opened here.');
  await nora.trashDriveNode(file.id);
  await nora.deleteDriveNode(file.id);
  expect((await nora.getDoc(first?.id ?? '')).sourceDriveFileId).toBeUndefined();
  expect(await refusal(nora.docsFromDrive({ driveFileId: file.id }))).toBe('This file or folder no longer exists.');
});

test('whoever may only read a file puts no words of theirs in its place', async () => {
  const bytes = { uri: 'data:text/markdown,800 lamps', name: 'Order.md', type: 'text/markdown' };
  const file = await nora.uploadDriveFile(bytes);
  const share = (role: 'viewer' | 'editor') =>
    nora.shareDriveNode(file.id, { type: 'user', email: 'theo@wickford.test', role });
  await share('viewer');
  const copy = await theo.docsFromDrive({ driveFileId: file.id });
  await theo.updateDoc(copy.id, { content: saying('80 lamps') });
  await theo.shareDoc(copy.id, { principal: principalOf('owner'), permission: 'edit' });
  expect((await nora.getDriveNode(file.id)).linkedDocId).toBeUndefined();

  await share('editor');
  expect((await nora.getDriveNode(file.id)).linkedDocId).toBe(copy.id);
  await share('viewer');
  const shared = await nora.createDoc({ title: 'Rota' });
  await nora.shareDoc(shared.id, { principal: principalOf('theo'), permission: 'edit' });
  await nora.adminRemoveUser((await theo.me()).id); // His copy of the document is hers now.
  expect((await nora.getDoc(shared.id)).shares).toEqual([]);
  expect(await nora.docsFromDrive({ driveFileId: file.id })).toMatchObject({ plainText: '800 lamps' });
});
