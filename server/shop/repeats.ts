import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { digest } from '../core/tokens';

/**
 * Whether a request has come before, told by its idempotency key. Sent again after a lost answer, it must not be done
 * twice; with another content it is another request, and the key is refused.
 */
export function isRepeated(org: Org, key: string, request: object): boolean {
  const requests = org.records<{ id: string; content: string }>('shop-request');
  const content = digest(JSON.stringify(request));
  const known = requests.find(key);
  if (!known) requests.put({ id: key, content });
  else if (known.content !== content) refuse(409, 'This key belongs to another request.');
  return known !== undefined;
}
