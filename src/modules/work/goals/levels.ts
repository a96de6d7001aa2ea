import type { Objective, ObjectiveLevel } from '@/shared/goals';
import { GOLD, HUES } from '@/theme/palettes';

export const LEVELS: Record<ObjectiveLevel, { row: string; page: string; badge: string; accent: string }> = {
  company: { row: 'Company', page: 'Company goals', badge: 'Company', accent: HUES.blue },
  team: { row: 'Team', page: 'Team goals', badge: 'Team', accent: HUES.green },
  individual: { row: 'Mine', page: 'My goals', badge: 'Personal', accent: HUES.red },
};

/** The level of an entry in the menu, such as "goals/team". */
export function sectionFromPath(path = ''): ObjectiveLevel {
  const words = path.toLowerCase();
  if (words.includes('team')) return 'team';
  return words.includes('mine') || words.includes('individual') ? 'individual' : 'company';
}

/** The colour of a goal. Those of the company alternate, since there are usually several. */
export const goalAccent = ({ level }: Pick<Objective, 'level'>, position: number) =>
  level === 'company' && position % 2 === 1 ? GOLD : LEVELS[level].accent;

const NUMBERS = 'Zero One Two Three Four Five Six Seven Eight Nine Ten Eleven Twelve'.split(' ');
const HEADLINES: Record<ObjectiveLevel, [none: string, one: string, rest: string]> = {
  individual: ['No goals of yours this quarter', 'One goal of yours', 'goals of yours'],
  team: ['No team goals this quarter', 'One goal for the photo team', 'goals for the photo team'],
  company: ['No company goals this quarter', 'One goal for the whole studio', 'goals for the whole studio'],
};

export function headline(level: ObjectiveLevel, count: number): string {
  const [none, one, rest] = HEADLINES[level];
  return [none, one][count] ?? `${NUMBERS[count] ?? count} ${rest}`;
}
