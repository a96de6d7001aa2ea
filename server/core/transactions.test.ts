import { chmodSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import Database from 'libsql';
import { afterAll, expect, test } from 'vitest';

import { holdFolder } from './holdFolder';
import { transactionsIn } from './transactions';

const folder = mkdtempSync(join(tmpdir(), 'quorvane-'));
afterAll(() => rmSync(folder, { recursive: true }));

function openNotes(file: string) {
  const database = new Database(file);
  database.exec('pragma journal_mode = wal; create table notes (text)');
  const { transaction, writing, byItself } = transactionsIn(database);
  const write = writing('insert into notes values (?)');
  const count = () => database.prepare('select text from notes').all().length;
  return { database, transaction, write, byItself, count };
}

test('a full disk is named, and once there is room again all goes on', () => {
  const { database, transaction, write, count } = openNotes(':memory:');
  database.exec('pragma max_page_count = 20');
  const fill = () => write('x'.repeat(200_000));
  expect(fill).toThrow('disk is full');
  const fillAndGoOn = () => {
    expect(fill).toThrow('disk is full');
    expect(() => write('half of it')).toThrow('disk is full');
  };
  expect(() => transaction(fillAndGoOn)).toThrow('disk is full');
  database.exec('pragma max_page_count = 2000');
  transaction(fill);
  expect(count()).toBe(1);
});

test('what stands for itself is refused by itself', () => {
  const { database, transaction, write, byItself, count } = openNotes(':memory:');
  write('x'.repeat(50_000));
  database.exec('pragma max_page_count = 16');
  const makeIndex = () => byItself(() => database.exec('create index notes_text on notes (text)'));
  const read = () => {
    expect(makeIndex).toThrow('disk is full');
    return count();
  };
  expect(transaction(read)).toBe(1);
  const writeFirst = () => {
    write('lamp');
    read();
  };
  expect(() => transaction(writeFirst)).toThrow('disk is full');
  expect(count()).toBe(1);
});

test('while another program holds the data they can be read, and afterwards written again', () => {
  const file = join(folder, 'notes.db');
  const { transaction, write, count } = openNotes(file);
  const other = new Database(file);
  other.exec('begin immediate');
  expect(() => write('lamp')).toThrow('locked');
  expect(() => transaction(() => write('lamp'))).toThrow('locked');
  expect(transaction(count)).toBe(0);
  other.exec('rollback');
  transaction(() => write('lamp'));
  expect(count()).toBe(1);
});

test('one process holds a folder at a time', () => {
  const letGo = holdFolder(folder);
  expect(holdFolder(folder, 0)).toBeUndefined();
  letGo?.();
  expect(holdFolder(folder, 0)).toBeDefined();
});

test('a folder whose lock belongs to another user is not held a second time', () => {
  const theirs = mkdtempSync(join(tmpdir(), 'quorvane-'));
  holdFolder(theirs)?.();
  chmodSync(theirs, 0o777);
  chmodSync(join(theirs, 'lock'), 0o444);
  const isRoot = process.geteuid?.() === 0;
  if (isRoot) process.seteuid?.('nobody'); // The test's own user may write everywhere.
  try {
    expect(() => holdFolder(theirs, 0)).toThrow('lock belongs to another user');
  } finally {
    if (isRoot) process.seteuid?.(0);
    rmSync(theirs, { recursive: true });
  }
});
