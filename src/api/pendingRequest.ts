import { fingerprint } from '@/shared/fingerprint';
import { later } from '@/shared/later';
import { asFields, type Fields } from '@/shared/looseFields';

/**
 * A request that changes something, until the server has said yes or no. The device keeps it, so of what it sends it
 * holds no more than fingerprints.
 */
export type PendingRequest = {
  method: string;
  path: string;
  name: string;
  body: string;
  /** Under the same key the server does the same request once. */
  key: string;
  isLost: boolean;
  /** What may stand in the fields of the record by now. */
  fields: string[];
};

/** What is made or deleted has a key, since it can't be done twice. Of a password not even a fingerprint is kept. */
export const isKeyed = (method: string, path: string) =>
  (method === 'POST' || method === 'DELETE') && !path.startsWith('/auth/');

const EMPTY = fingerprint({});
/** The fields by which a request names what it is about. With another name it corrects nothing. */
const NAMES = ['id', 'draftId', 'clientMessageId', 'messageId', 'idempotencyKey', 'question'];
export const nameIn = (json: object) => fingerprint(NAMES.map((name) => asFields(json)[name]).find(Boolean));
export const printed = ([name, value]: [string, unknown]) => `${name} ${fingerprint(value)}`;

const isWithin = (path: string, outer: string) => `${path}/`.startsWith(`${outer}/`);
/** What a step such as "publish" is about, which stands before it. A whole area is no record. */
const recordOf = (path: string) => path.replace(/^(\/[^/]+\/.+)\/[^/]+$/, '$1');

const parentOf = (path: string) => path.replace(/\/[^/]+$/, '');
/** Where the record stood that this has taken away. "/drive/7/trash" has taken it from "/drive". */
const takenFrom = ({ method, path }: PendingRequest) =>
  method === 'DELETE' ? parentOf(path) : path.endsWith('/trash') && parentOf(parentOf(path));

/**
 * What is left of something lost after another change. The same request is a new wish when what it had made was deleted,
 * or when it has no body and is about how things stand. With a body, the server knows whether it has made something.
 */
export function afterwards(lost: PendingRequest, change: PendingRequest): PendingRequest[] {
  const { method, path, body, key } = lost;
  const place = takenFrom(change);
  // What lies in "/drive" may have been made at "/drive/folders".
  if (place && method === 'POST' && [path, parentOf(path)].includes(place)) return [];
  const isAbout =
    method === 'DELETE'
      ? isWithin(change.path, path) || isWithin(path, change.path)
      : isWithin(change.path, recordOf(path));
  if (!isAbout) return [lost];
  return body === EMPTY ? [] : [{ ...lost, key: later(key) }];
}

/** Of what stands in a record, what nobody has sent from here. */
export const fromOthers = ({ fields }: PendingRequest, newest: Fields): Fields =>
  Object.fromEntries(Object.entries(newest).filter((field) => !fields.includes(printed(field))));
