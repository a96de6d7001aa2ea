/*
 * Puts the store through its work: questions and searches, long work in steps, requests that fail,
 * file contents, published links, due jobs and earlier states. One store with two organisations
 * serves many of the tests. Its notes are emptied before each test while its other records stay,
 * so a test that counts on an empty kind takes a kind or an organisation of its own. Tests that
 * reopen, copy or damage a database work in a temporary folder instead. Job handlers and
 * registered texts belong to the whole process and outlast the test that adds them.
 */
import {
  cpSync,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  truncateSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { Readable } from 'node:stream';

import Database from 'libsql';
import { afterAll, beforeEach, expect, test, vi } from 'vitest';

import { HOUR } from '@/shared/basics/durations';

import { passTime } from './clock';
import { diskTrouble } from './diskTrouble';
import { doDueJobs, doDueJobsInTurn, inTurn, onDue, unknownJobs } from './jobs';
import { listen, tell } from './live';
import type { Listing } from './questions';
import { registerTexts } from './records';
import { refuse } from './refusals';
import { openStore } from './store';
import { turn } from './turns';
import { versionsOf } from './versions';
import { asSearch } from './words';

type Note = { id: string; folder?: string; at: string; pinned?: boolean; size?: number };

const store = openStore();
afterAll(store.close);
const [here, there] = [store.org('here'), store.org('there')];
const notes = here.records<Note>('note');
beforeEach(() => notes.removeWhere({}));

test('records are found by their fields, in order, within bounds and by the beginnings of words', () => {
  for (const [index, text] of ['Opal glass', 'Brass, épais', 'More glass', 'A "quoted" lamp'].entries()) {
    // The text is no part of the record: put keeps its words apart, for searches alone. The fourth
    // note has no folder, and JSON leaves an undefined field out.
    notes.put(
      { id: `${index}`, folder: index === 3 ? undefined : 'a', at: `2027-01-0${index + 1}`, pinned: index > 0 },
      text,
    );
  }
  const ids = (fields: Partial<Note>, listing?: Listing<Note>) => notes.where(fields, listing).map(({ id }) => id);
  expect(ids({ folder: 'a', pinned: true })).toEqual(['1', '2']);
  // A missing field reads as null in SQL, and undefined is asked for as null, so this finds the
  // notes without a folder.
  expect(ids({ folder: undefined })).toEqual(['3']);
  expect(ids({ folder: 'a' }, { by: 'at', descending: true, limit: 2 })).toEqual(['2', '1']);
  // The lower bound belongs to the range, the upper one does not: of the days 1 to 4, this leaves
  // 2 and 3.
  expect(ids({}, { by: 'at', from: '2027-01-02', below: '2027-01-04' })).toEqual(['1', '2']);
  expect(ids({ folder: 'a' }, { words: 'GLA' })).toEqual(['0', '2']);
  // Both words must be there, but neither their order nor an accent matters.
  expect(ids({}, { words: 'epais bra' })).toEqual(['1']);
  expect(ids({}, { words: '"quoted" & *' })).toEqual(['3']);
  expect(ids({}, { words: 'quo\0ted' })).toEqual(['3']);
  // Signs hold no word to look for, yet they are not blank either. Blank words would set no
  // condition and give every note.
  expect(ids({}, { words: ' ?! ' })).toEqual([]);
  expect(ids({ folder: 'a' }, { words: here.search(['note', 'page'], 'GLA') })).toEqual(['0', '2']);
  // The search covers pages only, so it hands over no row of a note, and an empty list of rows
  // lets nothing through.
  expect(ids({}, { words: here.search(['page'], 'GLA') })).toEqual([]);
  expect(notes.count({ folder: 'a' })).toBe(3);

  // This put brings no texts, and none are registered for notes, so note 0 keeps the words “Opal
  // glass” while its fields change. The question for “opal” in folder b relies on that.
  notes.put({ id: '0', folder: 'b', at: '2027-01-09', size: 3 });
  notes.put({ id: '4', folder: 'b', at: '2027-01-09', size: 4 });
  // The notes left in folder a have no size. The sum of nothing is 0 here, not null.
  expect([notes.sum('size'), notes.sum('size', { folder: 'a' })]).toEqual([7, 0]);
  // The folders are now b, a, a, none and b. A missing value does not count, which leaves two.
  expect(notes.variety('folder')).toBe(2);
  expect(ids({ folder: 'b' }, { words: 'opal' })).toEqual(['0']);
  notes.remove('0');
  expect(ids({}, { words: 'opal' })).toEqual([]);
  expect(there.records('note').where({}, { words: 'glass' })).toEqual([]);
});

test('a search looks for twenty words, whatever stands between them', () => {
  // The pattern counts 倉 as well as “lamp”. If the two passed as one word, twenty words would give
  // forty matches in the third case.
  for (const gap of [' ', '.', '倉']) expect(asSearch(`lamp${gap}`.repeat(500)).match(/lamp|倉/g)).toHaveLength(20);
});

test('long work that fails halfway keeps what is done and says so, and the next one waits for its end', async () => {
  const org = store.org('steps');
  const tables = org.records<{ id: string }>('table');
  function* take(rows: string[]) {
    // Calling a generator runs none of its body, so this count is taken when the work begins, not
    // when it is queued.
    const known = tables.count({});
    for (const id of rows) {
      yield;
      // An empty id stands for a row that is refused halfway, after the rows before it have been
      // put.
      tables.put(id ? { id } : refuse(409, 'This row is empty.'));
    }
    return known;
  }
  const who = { store, org, user: { id: 'kim' } };
  const first = inTurn(who, take(['a', 'b', '']));
  const second = inTurn(who, take(['c']));
  await expect(first).rejects.toThrow('This row is empty. Part of it is done already.');
  // The second work counts a and b: it began only after the first had ended, and the failure did
  // not undo what was put.
  expect(await second).toBe(2);
  // Here the very first row fails. Nothing is done yet, so the message must end without the
  // sentence about a part.
  await expect(inTurn(who, take(['']))).rejects.toThrow(/empty\.$/);
});

test('a list does without what only one screen reads, and is the same as JSON', () => {
  const letters = store.org('light').records<Note & { text: string }>('note');
  // The field “at” becomes 0, 1, 2 and 0, so that the first and the last letter tie in the order.
  for (const [index, folder] of ['a', 'b', 'c', 'a'].entries())
    letters.put({ id: `${index}`, folder, at: `${index % 3}`, text: 'long' }, 'glass');
  const listing = { by: 'at', descending: true, without: ['text', 'folder'] } as const;
  const among = { folder: ['a', 'b'] };
  // Folder c drops out, which leaves 1, 3 and 0. The tie between 3 and 0 is settled by the row,
  // and that runs descending as well. The folder still filters although the result leaves it out.
  const found = letters.where({}, { ...listing, among, words: 'gla' });
  expect(found).toEqual([
    { id: '1', at: '1' },
    { id: '3', at: '0' },
    { id: '0', at: '0' },
  ]);
  const { items, total } = letters.written({}, { ...listing, among });
  // The items come with commas but without brackets, so the list has to be closed before it can be
  // parsed.
  expect([JSON.parse(`[${items}]`), total]).toEqual([found, 3]);
  expect(letters.written({ folder: 'd' }, listing)).toMatchObject({ items: Buffer.of(), total: 0 });
  // Without an order the records come as they were first put, not in the order of the values asked
  // for.
  expect(letters.where({}, { among: { folder: ['c', 'a'] } }).map(({ id }) => id)).toEqual(['0', '2', '3']);

  // The function may drop records. Four are read and two remain, and the total has to tell the
  // two.
  const named = letters.written({}, { by: 'at' }, (some) => some.flatMap(({ id, at }) => (at === '0' ? { id } : [])));
  expect([JSON.parse(`[${named.items}]`), named.total]).toEqual([[{ id: '0' }, { id: '3' }], 2]);
});

test('records that nobody could search for so far are found from the next start on', () => {
  const folder = mkdtempSync(join(tmpdir(), 'quorvane-'));
  const open = () => openStore(join(folder, 'quorvane.db'));
  const first = open();
  // Nothing is registered for this kind yet, so the record is kept without words.
  first.org('here').records('fresco').put({ id: 'old' });
  first.close();

  registerTexts<{ id: string }>('fresco', ({ id }) => id);
  // Opening the store looks for records without words and gives them those of the texts registered
  // by now. The next put takes its texts from the same function.
  const second = open();
  const frescoes = second.org('here').records('fresco');
  frescoes.put({ id: 'new' });
  expect(['old', 'new'].map((words) => frescoes.where({}, { words }))).toEqual([[{ id: 'old' }], [{ id: 'new' }]]);
  second.close();
  rmSync(folder, { recursive: true });
});

test('while another program holds the data, what nobody has asked before is answered, too', () => {
  const folder = mkdtempSync(join(tmpdir(), 'quorvane-'));
  const held = openStore(join(folder, 'quorvane.db'));
  const sketches = held.org('here').records<Note>('sketch');
  sketches.put({ id: 'a', at: '', folder: 'b' });
  const other = new Database(join(folder, 'quorvane.db'));
  // This takes the only right to write, so the other connection can still read but cannot make the
  // index that its question needs.
  other.exec('begin immediate');
  const ask = () => held.transaction(() => sketches.where({}, { by: 'at', without: ['folder'] }));
  expect(ask()).toEqual([{ id: 'a', at: '' }]);
  other.exec('rollback');
  // The index that could not be made was not noted as there, so the same question tries again now
  // that writing is possible.
  expect(ask()).toEqual([{ id: 'a', at: '' }]);
  held.close();
  rmSync(folder, { recursive: true });
});

test('what a failed request has taken along is made anew for the next one', () => {
  const ask = () => here.records<Note>('sketch').where({}, { by: 'at', without: ['folder'] });
  const fail = () => {
    ask();
    throw new Error('refused');
  };
  expect(() => store.transaction(fail)).toThrow('refused');
  // The rollback took the index along. If its name were still remembered, this question would
  // insist on an index that is gone, and fail.
  expect(ask()).toEqual([]);
});

test('each kind is listed whole, whichever was asked for before', () => {
  const letters = here.records<Note>('letter');
  const drawings = here.records<Note>('drawing');
  letters.put({ id: 'a', at: '' });
  drawings.put({ id: 'b', at: '' });
  // The first question makes an index that holds letters alone. The statement behind all() serves
  // every kind, and must not look for drawings in that index.
  expect([letters.where({}), letters.all(), drawings.all()]).toMatchObject([
    [{ id: 'a' }],
    [{ id: 'a' }],
    [{ id: 'b' }],
  ]);
});

test('a request that fails leaves no record, no file, no number and no word to others', () => {
  const heard = vi.fn();
  const stop = listen('theo', heard);
  const work = (fails: boolean) => () => {
    const id = here.files.put('a sketch');
    notes.put({ id, at: '' });
    tell(here, ['theo', 'nobody'], 'note', (userId) => `for ${userId}`);
    // News waits for the end of the transaction, since a request that still fails must not have
    // told anybody.
    expect(heard).not.toHaveBeenCalled();
    // The id travels out as the message, so that the test can look for the lost record and file
    // afterwards.
    if (fails) throw new Error(id);
    return { id, number: here.nextNumber('note') };
  };
  let lost = '';
  try {
    store.transaction(work(true));
  } catch (failure) {
    lost = (failure as Error).message;
  }
  expect([notes.find(lost), here.files.find(lost), heard.mock.calls]).toEqual([undefined, undefined, []]);

  const { id, number } = store.transaction(work(false));
  expect(number).toBe(1);
  // Only the request that succeeded is heard, and only by the one who listens. The text is made
  // for each recipient.
  expect(heard.mock.calls).toEqual([['note', 'for theo']]);
  expect(here.files.read(id)?.toString()).toBe('a sketch');
  stop();
});

test('files belong to one organisation, cost nothing to copy, and only an id leads to them', async () => {
  const id = here.files.put('a sketch');
  const copy = here.files.copy(id);
  // The copy must outlive its original, whichever of the two is removed first.
  here.files.remove(id);
  expect([here.files.find(id), here.files.read(copy)?.toString()]).toEqual([undefined, 'a sketch']);
  expect(there.files.find(copy)).toBeUndefined();
  // An id that climbs into the folder of another organisation has to find nothing, even though the
  // file exists there.
  expect(there.files.find(`../here/${copy}`)).toBeUndefined();

  const broken = Readable.from(
    (async function* () {
      yield 'half a';
      throw new Error('gone');
    })(),
  );
  await expect(here.files.receive(broken)).rejects.toThrow('gone');
});

test('after a server was killed, the contents go that no record names, unless the data are refused', () => {
  const folder = mkdtempSync(join(tmpdir(), 'quorvane-'));
  mkdirSync(join(folder, 'killed'));
  const killed = openStore(join(folder, 'killed/quorvane.db'));
  const { files, records } = killed.org('here');
  const [kept, stray] = [files.put('a sketch'), files.put('half a request')];
  records('sketch').put({ id: '1', fileId: kept } as { id: string });
  // Copied while the store is still open, the folder looks as it would after a kill: nothing has
  // been closed or tidied.
  cpSync(join(folder, 'killed'), join(folder, 'next'), { recursive: true });
  killed.close();

  const refuse = () => {
    throw new Error('newer data');
  };
  expect(() => openStore(join(folder, 'next/quorvane.db'), refuse)).toThrow('newer data');
  // Refused data must stay as they are, so the stray content may go only once the store really
  // opens.
  expect(existsSync(join(folder, 'next/files/here', stray))).toBe(true);
  const next = openStore(join(folder, 'next/quorvane.db'));
  expect([kept, stray].map((id) => next.org('here').files.read(id)?.toString())).toEqual(['a sketch', undefined]);
  next.close();
  rmSync(folder, { recursive: true });
});

test.each([
  ['gone', (file: string) => rmSync(file), /uploaded files are there, but quorvane.db is missing/],
  ['empty', (file: string) => truncateSync(file), /missing or empty/],
  ['copied without what it had beside it', (file: string) => truncateSync(file, 4096), /with quorvane.db-wal/],
  ['cut off', (file: string) => truncateSync(file, 10_000), /database of the server is damaged/],
  ['another thing', (file: string) => writeFileSync(file, 'lamps'.repeat(5000)), /database of the server is damaged/],
])('a database that is %s is no new one, and its files stay', (_, harm, words) => {
  const folder = mkdtempSync(join(tmpdir(), 'quorvane-'));
  const file = join(folder, 'quorvane.db');
  const whole = openStore(file);
  const { files, records } = whole.org('here');
  records('sketch').put({ id: files.put('a sketch') });
  whole.close();
  harm(file);
  // The second try shows that the first has not put a new, empty database in place of the harmed
  // one.
  for (let start = 0; start < 2; start++)
    expect(() => {
      try {
        openStore(file);
      } catch (failure) {
        // Where the failure is a known trouble with the disk, its plain words are compared,
        // otherwise the failure itself.
        throw diskTrouble(failure) ?? failure;
      }
    }).toThrow(words);
  // A fresh database would name no contents, and the sweep at opening would then have removed this
  // one.
  expect(readdirSync(join(folder, 'files/here'))).toHaveLength(1);
  rmSync(folder, { recursive: true });
});

test('what is published leads strangers to its organisation until it is withdrawn', () => {
  here.publish('link', 'token', '1');
  // Another organisation withdraws the same token, which must not touch what this one has
  // published.
  there.withdraw('link', 'token');
  expect(store.published('link', 'token')).toMatchObject({ id: '1', org: { id: 'here' } });
  here.withdraw('link', 'token');
  expect(store.published('link', 'token')).toBeUndefined();
});

test('a job is done once, when its time has come, and again later when it failed', () => {
  const silence = vi.spyOn(console, 'error').mockImplementation(() => {});
  const done = vi.fn().mockImplementationOnce(() => {
    throw new Error('not yet');
  });
  onDue<{ what: string }>('remind', (org, { what }) => done(org.id, what));
  here.schedule('remind', new Date(Date.now() + 60_000), { what: 'tea' });
  doDueJobs(store);
  expect(done).not.toHaveBeenCalled();
  passTime(61_000);
  doDueJobs(store);
  // The job has just failed. It must not be tried again in the very next round, so the count stays
  // at one.
  doDueJobs(store);
  expect(done).toHaveBeenCalledOnce();
  passTime(HOUR);
  doDueJobs(store);
  // Once it has succeeded, a further round must find nothing left to do.
  doDueJobs(store);
  expect(done.mock.calls).toEqual(Array(2).fill(['here', 'tea']));
  passTime();
  silence.mockRestore();
});

test('a job that only another version knows is kept until that one is back, and named', () => {
  const done = vi.fn();
  here.schedule('feed the cat', new Date(0), {});
  for (let round = 0; round < 2; round++) doDueJobs(store);
  // Two rounds have passed over the job without a handler. It is neither lost nor named twice.
  expect(unknownJobs(store)).toEqual(['feed the cat']);
  onDue('feed the cat', done);
  expect(unknownJobs(store)).toEqual([]);
  passTime(HOUR + 1000);
  for (let round = 0; round < 2; round++) doDueJobs(store);
  expect(done).toHaveBeenCalledOnce();
  passTime();
});

test('when many jobs are due, others have their turn after each', async () => {
  const done = vi.fn();
  onDue('count', done);
  for (let job = 0; job < 3; job++) here.schedule('count', new Date(0), {});
  // The round is not awaited, so that somebody else can ask for a turn while jobs are still
  // waiting.
  const round = doDueJobsInTurn(store);
  await turn({ orgId: 'elsewhere', id: 'kim' });
  expect(done).toHaveBeenCalledOnce();
  await round;
  expect(done).toHaveBeenCalledTimes(3);
});

test('a record has its earlier states, newest first, and no other has them', () => {
  const versions = versionsOf<string>(here, 'note');
  const first = versions.keep('1', 'first', 'theo');
  versions.keep('1', 'second', 'theo');
  expect(versions.of('1').map(({ state }) => state)).toEqual(['second', 'first']);
  // The version exists, but it belongs to record 1, so asking for it under record 2 gives nothing.
  expect(versions.find('2', first.id)).toBeUndefined();
  versions.forget('1');
  expect(versions.of('1')).toEqual([]);
});

test('no two areas keep their records under the same name', () => {
  const areas = new Map<string, Set<string>>();
  for (const path of readdirSync('server', { encoding: 'utf8', recursive: true })) {
    // The area is the first folder: “core/permissions.ts” gives “core”. Tests, demo and testing
    // folders and files outside a folder give an empty area, and their code is not read.
    const [, area = ''] = /^(?!demo|testing)(\w+)\/.*(?<!\.test)\.ts$/.exec(path) ?? [];
    const code = area && readFileSync(`server/${path}`, 'utf8');
    // Finds kinds written as plain text, with or without a type before them, as in
    // records<Role>('role').
    for (const [, kind = ''] of code.matchAll(/records(?:<[^()]*>)?\('([\w-]+)'\)/g))
      areas.set(kind, new Set(areas.get(kind)).add(area));
  }
  // If the pattern ever stopped matching, the next check would pass with nothing to compare. This
  // one would fail instead.
  expect(areas.size).toBeGreaterThan(50);
  expect([...areas].filter(([, { size }]) => size > 1)).toEqual([]);
});
