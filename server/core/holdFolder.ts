import { closeSync, openSync } from 'node:fs';
import { join } from 'node:path';

import Database from 'libsql';

import { refuse } from './refusals';

/** Refuses a lock file that can only be read: it would keep nobody out, and the database does not say so. */
function checkWritable(path: string) {
  try {
    closeSync(openSync(path, 'a'));
  } catch (failure) {
    if (Object(failure).code !== 'EACCES') throw failure;
    refuse(503, `${path} belongs to another user, whose server may be running. Start this one as that user.`);
  }
}

/**
 * Keeps a folder for this process alone, and gives what lets go of it; nothing where another process holds it and does
 * not end within some milliseconds. The database's own lock on a file does it, since that ends with its process,
 * however that ends.
 */
export function holdFolder(folder: string, patience = 3000): (() => void) | undefined {
  const path = join(folder, 'lock');
  checkWritable(path);
  const lock = new Database(path, { timeout: patience });
  try {
    // A lock on an empty file would already need room on the disk, which may be full.
    lock.exec('create table if not exists lock (holder)');
    lock.exec('begin immediate');
    return () => void lock.close();
  } catch (failure) {
    lock.close();
    if (Object(failure).code === 'SQLITE_BUSY') return undefined;
    throw failure;
  }
}
