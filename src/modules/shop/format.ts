import { formatDate } from '@/shared/basics/days';
import { GSTIN_PATTERN, type StoreChecks } from '@/shared/shop';

export const NOT_ASSIGNED = 'You are not assigned to Marketplace.';
export const NO_STORE = 'This business has no Marketplace store yet.';

/** Whether a refusal says that the store is not this person's. It may hold more words around that. */
export const notAssigned = (error: string | null) => error?.includes(NOT_ASSIGNED) ?? false;

/** Whether a text is an Indian tax number, or empty. */
export function gstinOk(text: string): boolean {
  const gstin = text.trim().toUpperCase();
  return gstin === '' || GSTIN_PATTERN.test(gstin);
}

/** How many of the checks have passed. */
export const readyCount = (checks: StoreChecks) => Object.values(checks).filter(Boolean).length;

export function stepsHeadline(remaining: number, published: boolean): string {
  if (published) return 'The shop is open';
  if (remaining <= 0) return 'Ready to open the shop';
  if (remaining === 1) return 'One step from opening the shop';
  return `${remaining === 2 ? 'Two' : remaining} steps from opening the shop`;
}

/** A moment such as "4 Mar, 14:05", or nothing where there is none. */
export function formatWhen(instant?: string): string {
  const time = new Date(instant ?? '');
  return formatDate(time, { day: 'numeric', month: 'short', hour: 'numeric', minute: '2-digit' });
}
