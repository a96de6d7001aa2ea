import type { Database } from 'libsql';

import { diskTrouble } from './diskTrouble';

type Acts = (() => void)[];

/** Changes a database wholly or not at all, and knows what else is done or undone with it. */
export function transactionsIn(database: Database) {
  let isOpen = false;
  let hasWritten = false;
  let hindrance: unknown;
  let onSuccess: Acts = [];
  let onFailure: Acts = [];
  /**
   * Why the disk has refused a change. The rest of the transaction is refused, too, or it would be saved without that
   * change.
   */
  let trouble: unknown;

  /**
   * Begins a transaction that can write. When another program holds the database, or the disk can only be read, reading
   * goes on, and it gives what is in the way.
   */
  function begin(): unknown {
    try {
      database.exec('begin immediate');
    } catch (hindrance) {
      // Without this, a statement that has to wait for the other program would keep all later ones from being saved.
      database.exec('pragma query_only = on; begin');
      return hindrance;
    }
  }

  /** Does what was to follow a transaction. That is decided by now, and what goes wrong here changes nothing about it. */
  function follow(acts: Acts) {
    for (const act of acts)
      try {
        act();
      } catch (failure) {
        console.error(failure);
      }
  }

  function transaction<Result>(work: () => Result): Result {
    hindrance = begin();
    [isOpen, hasWritten, onSuccess, onFailure, trouble] = [true, false, [], [], undefined];
    let next = onFailure;
    try {
      const result = work();
      if (trouble) throw trouble;
      database.exec('commit');
      next = onSuccess;
      return result;
    } catch (failure) {
      throw hindrance && Object(failure).code === 'SQLITE_READONLY' ? hindrance : failure;
    } finally {
      if (database.inTransaction) database.exec('rollback'); // A full disk has ended the transaction already.
      if (hindrance) database.exec('pragma query_only = off');
      isOpen = false;
      follow(next);
    }
  }

  /** Makes a change. When the disk refuses it, all that goes with it is refused, too. */
  function refusedTogether<Result>(change: () => Result): Result {
    if (trouble) throw trouble;
    hasWritten = true;
    try {
      return change();
    } catch (failure) {
      if (diskTrouble(failure)) trouble = failure;
      throw failure;
    }
  }

  /** Does something in a transaction of its own, so that a full disk refuses it alone. Where the open one has written already, it is part of that. */
  function byItself(work: () => void) {
    if (!isOpen || hindrance) return work();
    if (hasWritten) return refusedTogether(work);
    database.exec('commit');
    try {
      work();
    } finally {
      hindrance = begin();
    }
  }

  /** A statement that changes something. Outside of a transaction it is one by itself. */
  function writing(sql: string) {
    const statement = database.prepare(sql);
    return function write(...values: unknown[]): unknown[] {
      if (!isOpen) return transaction(() => write(...values));
      return refusedTogether(() => statement.all(...values)); // The statement is read to its end, for only there it says that the disk is full.
    };
  }

  return {
    transaction,
    writing,
    byItself,
    afterwards: (act: () => void) => void (isOpen ? onSuccess.push(act) : act()),
    orElse: (undo: () => void) => void (isOpen && onFailure.push(undo)),
  };
}
