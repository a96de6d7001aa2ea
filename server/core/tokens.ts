import { createHash, randomBytes } from 'node:crypto';

import type { Org } from './store';

/** A random token. The store keeps only its digest, so that whoever reads the store can use none. */
export const newToken = () => randomBytes(32).toString('base64url');

/** A secret of the server's own: made once, and kept under this name. */
export function keptSecret(org: Org, name: string): string {
  const secrets = org.records(name);
  const [known] = secrets.all();
  return (known ?? secrets.put({ id: newToken() })).id;
}

export const digest = (token: string) => createHash('sha256').update(token).digest('hex');
