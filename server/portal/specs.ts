import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type {
  createPortalChangelogSchema,
  PortalChangelogEntry,
  PortalSpec,
  PortalSpecDetail,
  savePortalSpecSchema,
} from '@/shared';

import { checkSeen } from '../core/newest';
import type { Org } from '../core/store';
import { type Api, nameOf, readApi } from './api';
import { compare } from './compare';
import { checkReaders } from './docPages';
import { lint } from './lint';
import { changelog, documents, needPortal, newestSpec, specs } from './records';

const GONE = 'This spec no longer exists.';

const readSpec = (org: Org, specId: string) => readApi(documents(org).need(specId, GONE).text);

/** All specifications, the newest first. */
export const listSpecs = (org: Org, portalId: string): PortalSpec[] =>
  specs(org)
    .where({ portalId: needPortal(org, portalId).id }, { descending: true })
    .map(({ portalId: _, ...spec }) => spec);

export const getSpec = (org: Org, id: string): PortalSpecDetail =>
  describe(specs(org).need(id, GONE), readSpec(org, id));

function describe(
  { portalId: _, ...spec }: PortalSpec & { portalId: string },
  api: Api,
  findings = lint(api),
): PortalSpecDetail {
  const operations = api.operations.map((operation) => {
    const { method, path, summary } = operation;
    return { method, path, summary, operationId: nameOf(operation) };
  });
  return { ...spec, operations, lint: findings, serverUrl: api.serverUrl };
}

export function saveSpec(org: Org, portalId: string, input: output<typeof savePortalSpecSchema>) {
  const { version, document } = input;
  checkReaders(org, portalId, input);
  const api = readApi(document);
  const findings = lint(api);
  const errorCount = findings.filter(({ level }) => level === 'error').length;
  const id = randomUUID();
  documents(org).put({ id, portalId, text: document });
  const spec = specs(org).put({
    id,
    portalId,
    version,
    operationCount: api.operations.length,
    errorCount,
    warningCount: findings.length - errorCount,
  });
  return describe(spec, api, findings);
}

/** The newest specification of a portal, read. */
export function newestApi(org: Org, portalId: string) {
  const spec = newestSpec(org, portalId);
  return spec && { version: spec.version, ...readSpec(org, spec.id) };
}

/** The entries, the newest first. */
export const listChangelog = (org: Org, portalId: string, limit?: number): PortalChangelogEntry[] =>
  changelog(org)
    .where({ portalId: needPortal(org, portalId).id }, { descending: true, limit })
    .map(({ portalId: _, ...entry }) => entry);

export function createEntry(org: Org, id: string, input: output<typeof createPortalChangelogSchema>) {
  const { fromSpecId, toSpecId, body = '', ...about } = input;
  const { id: portalId } = needPortal(org, id);
  checkReaders(org, portalId, input);
  const pair = [fromSpecId, toSpecId]
    .filter(Boolean)
    .map((specId) => specs(org).need(specId ?? '', GONE, (spec) => spec.portalId === portalId).id);
  const [from, to] = pair;
  changelog(org).put({
    ...about,
    body,
    id: randomUUID(),
    portalId,
    diff: from && to ? compare(readSpec(org, from), readSpec(org, to)) : [],
  });
}

export function deleteEntry(org: Org, id: string, step: object) {
  checkSeen(changelog(org).need(id, 'This entry no longer exists.'), step);
  changelog(org).remove(id);
}
