import { randomUUID } from 'node:crypto';

import type { PortalSdk, PortalSdkLanguage } from '@/shared';

import { refuse } from '../../core/refusals';
import type { Org } from '../../core/store';
import type { Api } from '../api';
import { needPortal, sdks } from '../records';
import { newestApi } from '../specs';
import { pythonClient } from './python';
import { typescriptClient } from './typescript';

const WRITERS: Record<PortalSdkLanguage, (api: Api) => string> = { typescript: typescriptClient, python: pythonClient };

/** All generated clients, the newest first. */
export const listSdks = (org: Org, portalId: string): PortalSdk[] =>
  sdks(org)
    .where({ portalId: needPortal(org, portalId).id }, { descending: true })
    .map(({ portalId: _, ...sdk }) => sdk);

/** Writes a client for the newest specification, in place of an earlier one for the same version. */
export function generateSdk(org: Org, id: string, language: PortalSdkLanguage) {
  const { id: portalId } = needPortal(org, id);
  const api = newestApi(org, portalId) ?? refuse(409, 'The client was not generated. Save a spec first.');
  const { version } = api;
  sdks(org).removeWhere({ portalId, language, version });
  sdks(org).put({ id: randomUUID(), portalId, language, version, source: WRITERS[language](api) });
}
