/*
 * Tests notes and notebooks through signed-in clients, and looks into the store where an answer
 * could not show the difference. The tests share one server and three people, so they build on
 * each other: what one leaves behind, such as a notebook, is there for the next. The last one
 * removes Theo, so whatever needs him must stand before it.
 */
import { expect, test } from 'vitest';

import { DAY } from '@/shared/basics/durations';

import { passTime } from '../core/clock';
import { doDueJobs } from '../core/jobs';
import { loseOneAnswer, refusal, signIn } from '../testing/client';
import { testServer } from '../testing/testServer';

const server = await testServer();
const nora = await signIn(server);
const theo = await signIn(server, 'theo@wickford.test');
const jun = await signIn(server, 'jun@wickford.test');

/**
 * Keeps the order of the answer, so a test compares the order of the notes as well.
 */
const titles = async (client: typeof nora, ...criteria: Parameters<typeof nora.notesItems>) =>
  (await client.notesItems(...criteria)).map(({ title }) => title);

test('a new note goes into a private Inbox, keeps its tags through a save, and is read by nobody else', async () => {
  const { id } = await jun.createNote({ title: 'Cords', tags: ['cords'] });
  expect(await jun.updateNote(id, { title: 'Cords', body: 'Black, 3 m' })).toMatchObject({
    notebookName: 'Inbox',
    revisionCount: 1,
  });
  // A function, so that the very same change can be sent twice. The first answer gets lost, and
  // the repeat must still lead to revision 2, not 3.
  const goOn = () => jun.updateNote(id, { body: 'Black, 5 m' });
  loseOneAnswer();
  expect(await refusal(goOn())).toContain('Cannot reach the server');
  expect((await goOn()).revisionCount).toBe(2);
  // Two revisions, but one stored row: “Black, 5 m” is in the note itself.
  const saved = server.org.records<{ id: string; noteId: string; body: string }>('note-version').where({ noteId: id });
  expect(saved.map(({ body }) => body)).toEqual(['Black, 3 m']); // The saved version stands beside the present one.
  expect((await jun.notesOverview()).tags).toContainEqual({ tag: 'cords', count: 1 });
  // Theo reads that the note is gone, not that it belongs to somebody else.
  expect(await refusal(theo.note(id))).toBe('This note no longer exists.');

  expect(await jun.notesRenameTag('cords', 'oslo')).toEqual({ updated: 1 });
  expect(await titles(jun, { tag: 'oslo' })).toEqual(['Cords']);
});

test('a company notebook is read by everybody, and opened and closed by its owner alone', async () => {
  await theo.createNotebook({ name: 'Kilns' });
  const book = (await theo.notesOverview()).notebooks.find(({ name }) => name === 'Kilns');
  const notebookId = book?.id ?? '';
  await theo.createNote({ title: 'Glass from Kosta', notebookId });
  // The notebook is still private, and asking for its notes gives an empty list instead of a
  // refusal.
  expect(await titles(jun, { notebookId })).toEqual([]);
  await theo.updateNotebook(notebookId, { shared: true });
  // Kilns is now open to all, so a note without a notebook must not land there. notebooksFor puts
  // private notebooks first, and notebookFor takes the first.
  expect(await theo.createNote({ title: 'Prices' })).toMatchObject({ notebookName: 'Inbox' });
  const [note] = await jun.notesItems({ notebookId });
  const id = note?.id ?? '';
  expect([(await jun.note(id)).readOnly, (await theo.note(id)).readOnly]).toEqual([true, false]);
  expect(await refusal(jun.updateNote(id, { title: 'Mine' }))).toBe('You can read this note, but not change it.');
  const { notebooks } = await jun.notesOverview();
  // Jun's own notebook comes before those that others share. Kilns is one of Theo's two.
  expect(notebooks.map(({ ownerName, readOnly }) => [ownerName, readOnly])).toEqual([
    ['Jun Takeda', false],
    ['Theo Lindqvist', true],
    ['Theo Lindqvist', true],
  ]);
  expect(await refusal(jun.updateNotebook(notebookId, { shared: false }))).toBe('Only its owner can change “Kilns”.');

  // Whoever opens their own Inbox to everybody gets another private one.
  const [inbox] = (await jun.notesOverview()).notebooks;
  // Jun now has no private notebook, so the next call that needs one makes a second Inbox, and the
  // note about the salary goes there.
  await jun.updateNotebook(inbox?.id ?? '', { shared: true });
  const { id: talk } = await jun.createNote({ title: 'Salary talk' });
  expect(await refusal(theo.note(talk))).toBe('This note no longer exists.');
  // From here on Jun owns two private notebooks, both called Inbox.
  await jun.updateNotebook(inbox?.id ?? '', { shared: false });
});

test('a day has one note, with its meetings in it, wherever they were planned', async () => {
  const day = '2040-03-05';
  const at = (startAt: string, endAt: string, about = {}) => ({ title: 'Glazes', startAt, endAt, ...about });
  await nora.createCalendarEvent(at(`${day}T08:30:00Z`, `${day}T09:30:00Z`, { timezone: 'Europe/Oslo' }));
  // In Auckland, 13 hours ahead of UTC in March, this runs from midnight on the 4th to the last
  // second of the 5th. The day asked for is its second, and the list gives that day as its start.
  const fair = { title: 'Fair', allDay: true, timezone: 'Pacific/Auckland' };
  await nora.createCalendarEvent(at('2040-03-03T11:00:00Z', '2040-03-05T10:59:59Z', fair));
  expect(await nora.notesToday(day)).toMatchObject({
    events: [
      { title: 'Fair', startAt: day },
      { title: 'Glazes', startAt: `${day}T08:30:00.000Z` },
    ],
  });
  // No zone is passed, so the note uses that of the event: 08:30 UTC is 09:30 in Oslo. The fair
  // lasts all day and gets no time.
  const { id, body, title } = await nora.notesOpenToday(day);
  expect([title, body]).toEqual(['Monday 5 March', '## Meetings\n- Fair\n- 09:30 Glazes\n\n']);
  // Opening the day again finds the same note instead of making another.
  expect((await nora.notesOpenToday(day)).id).toBe(id);

  // Guests' calendars may name any zone.
  await nora.createCalendarEvent(at('2040-04-05T08:30:00Z', '2040-04-05T09:30:00Z', { timezone: 'Mars/Base' }));
  // An unknown zone must not stop the note from being made; the time is then given in UTC.
  expect((await nora.notesOpenToday('2040-04-05')).body).toContain('- 08:30 Glazes');

  // Somebody far away reads the day's meetings in their own time, as beside the button that makes the note.
  const late = at('2040-05-05T20:00:00Z', '2040-05-05T21:00:00Z', { timezone: 'Europe/Oslo' });
  await nora.createCalendarEvent(late);
  // 20:00 UTC on the 5th is 05:00 on the 6th in Tokyo, so the meeting belongs to the note of the
  // 6th there, and the 5th stays empty.
  expect((await nora.notesOpenToday('2040-05-05', 'Asia/Tokyo')).body).toBe('');
  expect((await nora.notesOpenToday('2040-05-06', 'Asia/Tokyo')).body).toBe('## Meetings\n- 05:00 Glazes\n\n');

  // An event from the day before still goes on.
  await nora.createCalendarEvent(at('2040-06-05T20:00:00Z', '2040-06-07T04:00:00Z'));
  // The first line is the heading, so this is the first meeting. An empty body has no second line,
  // which gives undefined.
  const meetings = async (date: string) => (await nora.notesOpenToday(date, 'UTC')).body.split('\n')[1];
  // The 6th lies wholly within the event and shows no time, the 7th shows when it ends, and the
  // 8th has nothing.
  expect([await meetings('2040-06-06'), await meetings('2040-06-07'), await meetings('2040-06-08')]).toEqual([
    '- Glazes',
    '- until 04:00 Glazes',
    undefined,
  ]);
});

test('a note is deleted from the trash alone, by hand or after thirty days', async () => {
  const { id } = await jun.createNote({ title: 'Old' });
  expect(await refusal(jun.deleteNote(id))).toBe('Move this note to the trash first.');
  await jun.trashNote(id);
  // A restored note can go to the trash again, and its thirty days must still run out after that.
  await jun.restoreNote(id);
  await jun.trashNote(id);
  expect(await titles(jun, { trashed: true })).toEqual(['Old']);
  for (const attempt of [jun.note(id), jun.updateNote(id, { title: 'New' })])
    expect(await refusal(attempt)).toBe('This note is in the trash. Restore it first.');
  // One day more than the thirty, so that the note is due when the jobs run.
  passTime(31 * DAY);
  doDueJobs(server.store);
  passTime();
  expect(await titles(jun, { trashed: true })).toEqual([]);
});

test('notes answer with their passages, make tasks, and become drafts of the wiki', async () => {
  const checklist = [{ id: '1', text: 'Order brass', done: true }];
  const { id } = await nora.createNote({
    title: 'Harbour pendant',
    body: 'Oak base.\n- The patina takes **9 days**, at least.',
    checklist,
  });
  // The answer is the one line that fits, without its list dash and its asterisks.
  expect(await nora.notesAsk('patina')).toMatchObject({
    answer: 'The patina takes 9 days, at least.',
    citations: [{ title: 'Harbour pendant' }],
  });

  const [project] = (await nora.notesProjects()) as [{ id: string }];
  await nora.notesTask(id, { projectId: project.id, checklistId: '1' });
  // The note is read again, because the task's id and key were added to its checklist entry on the
  // server.
  const [entry] = (await nora.note(id)).checklist;
  await nora.updateWorkItem(entry?.workItemId ?? '', { status: 'done' });
  // The status changed on the work item, not on the note, and the note shows it all the same.
  expect((await nora.note(id)).checklist).toMatchObject([{ workKey: entry?.workKey, workStatus: 'done' }]);

  // Takes the last space there is, or makes one if there is none.
  const [space] = (await nora.notesWikiSpaces()).slice(-1);
  const spaceId = space?.id ?? (await nora.wikiCreateSpace({ name: 'Lamps' })).id;
  const { promotedPageId, promotedTitle } = await nora.notesPromote(id, { spaceId });
  expect(promotedTitle).toBe('Harbour pendant');
  // The checklist is added below the text, with a done entry as “[x]”.
  expect(await nora.wikiPage(promotedPageId ?? '')).toMatchObject({
    status: 'draft',
    body: 'Oak base.\n- The patina takes **9 days**, at least.\n\n- [x] Order brass',
  });
});

test('a note can lead to what the person may open, by the words in its name', async () => {
  const found = async (client: typeof nora, q: string) => (await client.notesLinkSearch(q)) as { kind: string }[];
  // The beginning of a word is enough to find it.
  expect(await found(nora, 'hel')).toContainEqual(expect.objectContaining({ kind: 'contact', label: 'Helen Marsh' }));
  expect(await found(nora, 'chand')).toMatchObject([{ kind: 'deal', label: 'Two chandeliers for a wedding barn' }]);
  // Nora finds a deal by the same word, but findLinks leaves deals out for whoever lacks the crm
  // module.
  expect(await found(jun, 'chand')).toEqual([]);
  expect(await found(nora, 'harbour pend')).toContainEqual(expect.objectContaining({ kind: 'event' }));
});

test('whoever is removed leaves what the company reads, and no page of the wiki waiting for them', async () => {
  await theo.createNotebook({ name: 'Kiln log', shared: true });
  const notebookId = (await jun.notesOverview()).notebooks.find(({ name }) => name === 'Kiln log')?.id;
  await theo.createNote({ title: 'Monday', notebookId });
  // Goes to the trash before Theo leaves, to show that trashed notes of a shared notebook are kept
  // too.
  const sunday = await theo.createNote({ title: 'Sunday', notebookId });
  await theo.trashNote(sunday.id);
  const { id: spaceId } = await theo.wikiCreateSpace({ name: 'Firing', approvalRequired: true });
  const page = await nora.wikiCreatePage({ spaceId, title: 'Cones' });
  // The space is Theo's and asks for approval, so this page is still waiting when he is removed.
  await nora.wikiPublish(page.id);
  expect(await titles(jun, { notebookId })).toEqual(['Monday']);

  await theo.createNote({ title: 'Of Theo alone' });
  await nora.adminRemoveUser((await theo.me()).id);
  expect(await titles(jun, { notebookId })).toEqual(['Monday']);
  // Read from the store, since a client could not tell a deleted note from one it may not see.
  expect(server.org.records<{ id: string; title: string }>('note').where({ title: 'Of Theo alone' })).toEqual([]);
  expect(await titles(nora, { trashed: true })).toContain('Sunday');
  const [monday] = await nora.notesItems({ notebookId });
  // Would be refused if the notebook were still read-only for Nora.
  await nora.updateNote(monday?.id ?? '', { body: 'Cone 6' });
  // With Theo gone, publishing goes through at once.
  expect(await nora.wikiPublish(page.id)).toMatchObject({ status: 'published' });
});
