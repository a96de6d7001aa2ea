import type { KeyResult, Objective, ObjectiveStatus } from '@/shared/goals';

const numberOr0 = (value: unknown) => (Number.isFinite(value) ? Number(value) : 0);

/** A percentage as a whole number from 0 to 100, whatever the server says. */
export const clampPct = (value: unknown) => Math.min(100, Math.max(0, Math.round(numberOr0(value))));

export const average = (goals: Objective[]) =>
  goals.length ? clampPct(goals.reduce((sum, { progress }) => sum + numberOr0(progress), 0) / goals.length) : 0;

/** A number with two decimals at most: 12.5, 3.33. */
export const num = (value: unknown) => String(Math.round(numberOr0(value) * 100) / 100);

export const falling = ({ startValue, targetValue }: KeyResult) => targetValue < startValue;

const PHRASES: Record<ObjectiveStatus, string> = {
  on_track: 'on track',
  at_risk: 'at risk',
  off_track: 'off track',
  done: 'done',
};

/** How goals stand, in words: "1 on track · 2 at risk", or "all on track". */
export function trackPhrase(goals: Objective[]): string {
  if (goals.every(({ status }) => status === 'on_track')) return 'all on track';
  const counts = Object.entries(PHRASES).map(
    ([status, phrase]) => [goals.filter((goal) => goal.status === status).length, phrase] as const,
  );
  return counts.flatMap(([count, phrase]) => (count ? [`${count} ${phrase}`] : [])).join(' · ');
}
