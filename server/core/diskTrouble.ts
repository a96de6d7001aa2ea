import { Refusal } from './refusals';

/** What keeps the server from saving, by the codes of the system and of the database. */
const TROUBLES: [code: RegExp, status: number, words: string][] = [
  [/^(ENOSPC|EDQUOT|SQLITE_FULL)/, 507, 'There is no room left on the disk of the server.'],
  [/^(EROFS|EACCES|SQLITE_READONLY|SQLITE_CANTOPEN)/, 503, 'The server may not write to its disk.'],
  [/^ConnectionFailed/, 503, 'The server may not open its database.'],
  [/^SQLITE_(CORRUPT|NOTADB)/, 500, 'The database of the server is damaged. Put a copy in its place.'],
  [/^SQLITE_BUSY/, 503, 'Another program holds the data of the server. Try again in a moment.'],
];

/** A failure of the disk beneath the data, in words for people. Undefined for any other failure. */
export function diskTrouble(failure: unknown): Refusal | undefined {
  const { code, message } = Object(failure);
  const [, status, words] = TROUBLES.find(([pattern]) => pattern.test(code || message)) ?? [];
  return status && words ? new Refusal(status, words) : undefined;
}
