import { join } from 'node:path';

import Database from 'libsql';

/**
 * Keeps a folder for this process alone, and gives what lets go of it; nothing where another process holds it and does
 * not end within some milliseconds. The database's own lock on a file does it, since that ends with its process,
 * however that ends.
 */
export function holdFolder(folder: string, patience = 3000): (() => void) | undefined {
  const lock = new Database(join(folder, 'lock'), { timeout: patience });
  try {
    // Of an empty file the lock alone would already need room on the disk, which may be full.
    lock.exec('create table if not exists lock (holder)');
    lock.exec('begin immediate');
    return () => void lock.close();
  } catch (failure) {
    lock.close();
    if (Object(failure).code === 'SQLITE_BUSY') return undefined;
    throw failure;
  }
}
