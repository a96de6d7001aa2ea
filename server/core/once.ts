import { createCipheriv, createDecipheriv, createHash } from 'node:crypto';

import { HOUR } from '@/shared/durations';

import { instant, now } from './clock';
import type { Org } from './store';
import { digest } from './tokens';

/** What has been answered, readable only with the request and its key: it may hold a secret that is shown once. */
type Answered = { id: string; at: string; sealed: string };

const KEPT = HOUR;

// Every answer is sealed with a secret of its own, so that the same beginning does no harm.
const START = Buffer.alloc(16);
const secretOf = (request: string) => createHash('sha256').update(`sealed ${request}`).digest();
function seal(answer: unknown, request: string) {
  const cipher = createCipheriv('aes-256-ctr', secretOf(request), START);
  return cipher.update(JSON.stringify(answer ?? null), 'utf8', 'base64') + cipher.final('base64');
}
function unseal(sealed: string, request: string) {
  const decipher = createDecipheriv('aes-256-ctr', secretOf(request), START);
  return JSON.parse(decipher.update(sealed, 'base64', 'utf8') + decipher.final('utf8'));
}

/** Refusals, files and pages are not. */
const isRecord = (answer: unknown) =>
  !answer || Array.isArray(answer) || Object.getPrototypeOf(answer) === Object.prototype;

/**
 * Does once what a request asks for, however often it comes (idempotency): where the answer got lost on its way, the
 * client asks again and gets that answer, and nothing is made or sent twice. The text says who asks for what, and holds
 * the key by which the client tells a second try from a second wish.
 */
export function once<Answer>(org: Org, request: string, act: () => Answer): Answer {
  const answered = org.records<Answered>('answered');
  const id = digest(request);
  const before = answered.find(id);
  if (before) return unseal(before.sealed, request);
  const answer = act();
  if (!isRecord(answer)) return answer;
  const at = now().toISOString();
  answered.removeWhere({}, { by: 'at', below: instant(at, -KEPT) });
  answered.put({ id, at, sealed: seal(answer, request) });
  return answer;
}
