import { createHmac } from 'node:crypto';

import type { Org } from '../core/store';
import { keptSecret } from '../core/tokens';

/** A deleted person, while their old mail still has its links. Only a digest of the address is kept, to know it again. */
type Former = { id: string; address: string; hasLeft?: boolean };

const formers = (org: Org) => org.records<Former>('former-subscriber');

const seal = (org: Org, email: string) =>
  createHmac('sha256', keptSecret(org, 'marketing-secret')).update(email.toLowerCase()).digest('base64url');

export const findFormer = (org: Org, id: string) => formers(org).find(id);

export const findFormerAt = (org: Org, email: string) => formers(org).where({ address: seal(org, email) })[0];

export const keepFormer = (org: Org, id: string, email: string) => formers(org).put({ id, address: seal(org, email) });

/** Notes that a deleted person wants no more mail, as they say by a link in their old mail. */
export const keepOut = (org: Org, former: Former) => formers(org).put({ ...former, hasLeft: true });

export const forgetFormer = (org: Org, id: string) => formers(org).remove(id);
