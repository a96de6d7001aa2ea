/*
 * Creates the objectives of the current quarter with their key results, status and check-ins.
 * fillGoals goes through GOALS in order and needs the id of each new objective for the calls that
 * follow. Objectives and key results pass their schemas first, and one person acts in all calls
 * for a goal.
 */
import { createKeyResultSchema, createObjectiveSchema, type ObjectiveLevel, type ObjectiveStatus } from '@/shared';
import { currentQuarter } from '@/shared/basics/days';

import { accept } from '../core/rules';
import type { Org } from '../core/store';
import { addKeyResult, checkIn, createObjective, setObjectiveStatus } from '../goals/goals';
import { personAt } from './people';

type Goal = {
  title: string;
  description?: string;
  level: ObjectiveLevel;
  status?: ObjectiveStatus;
  by?: string;
  /**
   * The target may lie below the start when less is better. Returned lamps go from 14 towards 4
   * and stand at 9, which is 5 of 10 and so half the way. Numbers need not be whole: 6 hours
   * towards 2.5 stand at 3.75.
   */
  results?: [title: string, startValue: number, targetValue: number, currentValue: number][];
  said?: string;
};

const GOALS: Goal[] = [
  {
    title: 'Hotels know us by name',
    description: 'The Bristol house is the first. Its guests should ask where the lamp is from.',
    level: 'company',
    results: [
      ['Pendants sold to hotels', 0, 60, 40],
      ['Hotels that have a sample', 2, 8, 5],
    ],
    said: 'Helen Marsh wants to show the sample to two other houses.',
  },
  {
    title: 'Fewer lamps come back',
    description: 'Most returns are chipped shades and a hum in the dimmer.',
    level: 'company',
    status: 'at_risk',
    results: [
      ['Returned lamps a month', 14, 4, 9],
      ['Complaints about the dimmer', 11, 0, 7],
    ],
  },
  {
    title: 'Sell in Norway',
    level: 'company',
    status: 'off_track',
    by: 'Amara',
    results: [['Shops that order again', 0, 6, 1]],
  },
  { title: 'Packaging without foam', level: 'company', status: 'done', results: [['Boxes without foam', 0, 100, 100]] },
  {
    title: 'A picture for every lamp',
    description: 'Warm wall, soft shadow, no reflections in the brass.',
    level: 'team',
    by: 'Theo',
    results: [
      ['Lamps with a new picture', 0, 24, 15],
      ['Hours for one picture', 6, 2.5, 3.75],
    ],
  },
  { title: 'Studio 2 is ready for films', level: 'team', status: 'at_risk', by: 'Theo' },
  {
    title: 'Draw more, answer less',
    level: 'individual',
    results: [
      ['Hours at the drawing table a week', 4, 12, 7],
      ['Unread messages in the evening', 60, 0, 12],
    ],
  },
  { title: 'Speak enough Norwegian to sell a lamp', level: 'individual', status: 'off_track' },
];

/** What Wickford aims for in the quarter that runs now. */
export function fillGoals(org: Org) {
  // Read once before the loop, so all goals share one period.
  const period = currentQuarter();
  // What remains in about is the title, the description and the level, which together with the
  // period make up the objective. The other fields are taken out because they need calls of their
  // own.
  for (const { status, by, results = [], said, ...about } of GOALS) {
    const who = personAt(org, by);
    const { id } = createObjective(org, who, accept(createObjectiveSchema, { ...about, period }));
    for (const [title, startValue, targetValue, currentValue] of results)
      addKeyResult(org, who, id, accept(createKeyResultSchema, { title, startValue, targetValue, currentValue }));
    // Comes after the key results. A goal without a status gets no call and keeps the one it was
    // created with.
    if (status) setObjectiveStatus(org, who, id, status);
    // The check-in carries a note and no numbers; the current values were already given with the
    // key results.
    if (said) checkIn(org, who, id, { note: said });
  }
}
