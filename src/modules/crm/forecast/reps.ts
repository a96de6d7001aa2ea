import type { ForecastSummary } from '@/shared/crm';

/** How much of the quota is won, in percent. */
export const progressOf = ({ quotaCents = 0, closedCents }: Pick<ForecastSummary, 'quotaCents' | 'closedCents'>) =>
  quotaCents > 0 ? Math.min(100, Math.round((100 * closedCents) / quotaCents)) : 0;

type Counted = Pick<ForecastSummary['deals'][number], 'ownerName' | 'outcome' | 'probability' | 'amountCents'>;

/** What each person has won, and what they are nearly sure of. */
export function repsOf(deals: Counted[]) {
  const reps = new Map<string, { name: string; won: number; commit: number }>();
  for (const { ownerName: name = '', outcome, probability, amountCents } of deals) {
    const { won, commit } = reps.get(name) ?? { won: 0, commit: 0 };
    const isSure = outcome === 'open' && probability >= 90;
    reps.set(name, {
      name,
      won: won + (outcome === 'won' ? amountCents : 0),
      commit: commit + (isSure ? amountCents : 0),
    });
  }
  return [...reps.values()];
}
