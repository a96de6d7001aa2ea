import type { Database } from 'libsql';

import { diskTrouble } from './diskTrouble';

type Acts = (() => void)[];

/** Changes a database wholly or not at all, and knows what else is done or undone with it. */
export function transactionsIn(database: Database) {
  let isOpen = false;
  let onSuccess: Acts = [];
  let onFailure: Acts = [];
  /** Why the disk has refused something. The rest is refused, too, or it would be saved without that. */
  let trouble: unknown;

  /**
   * Makes sure of writing at the start. When another program holds the database, or the disk can only be read, reading
   * goes on. Gives what is in the way of writing.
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

  /** By now it is decided whether the work has succeeded, and what goes wrong here changes nothing about that. */
  function follow(acts: Acts) {
    for (const act of acts)
      try {
        act();
      } catch (failure) {
        console.error(failure);
      }
  }

  function transaction<Result>(work: () => Result): Result {
    const hindrance = begin();
    [isOpen, onSuccess, onFailure, trouble] = [true, [], [], undefined];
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
      if (database.inTransaction) database.exec('rollback'); // A full disk has ended it already.
      if (hindrance) database.exec('pragma query_only = off');
      isOpen = false;
      follow(next);
    }
  }

  /** A statement that changes something. Outside of a transaction it is one by itself. */
  function writing(sql: string) {
    const statement = database.prepare(sql);
    return function write(...values: unknown[]): unknown[] {
      if (!isOpen) return transaction(() => write(...values));
      if (trouble) throw trouble;
      try {
        return statement.all(...values); // Read to the end, for only there it says that the disk is full.
      } catch (failure) {
        if (diskTrouble(failure)) trouble = failure;
        throw failure;
      }
    };
  }

  return {
    transaction,
    writing,
    afterwards: (act: () => void) => void (isOpen ? onSuccess.push(act) : act()),
    orElse: (undo: () => void) => void (isOpen && onFailure.push(undo)),
  };
}
