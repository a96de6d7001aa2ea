/*
 * Ties the addresses for goals to the functions behind them. Each handler passes on the signed-in
 * user, because what somebody may see or change depends on who asks.
 */
import { z } from 'zod';

import { createCheckinSchema, createKeyResultSchema, createObjectiveSchema, OBJECTIVE_LEVELS } from '@/shared';
import { text } from '@/shared/fields.rules';

import type { MemberDoors } from '../core/doors';
import { ADDS } from '../core/unseen';
import { addKeyResult, checkIn, createObjective, listObjectives } from './goals';

/**
 * Both filters may be left out; `listObjectives` then does not narrow by them, but still hides
 * other people's individual goals.
 */
const querySchema = z.object({ level: z.enum(OBJECTIVE_LEVELS).optional(), period: text().optional() });

export function goalRoutes(on: MemberDoors) {
  const adding = on.unseen(ADDS);

  on.get('/goals', querySchema, ({ org, user, query }) => listObjectives(org, user, query));
  on.post('/goals', createObjectiveSchema, ({ org, user, body }) => createObjective(org, user, body));
  adding.post('/goals/:id/key-results', createKeyResultSchema, ({ org, user, params, body }) =>
    addKeyResult(org, user, params.id, body),
  );
  adding.post('/goals/:id/checkins', createCheckinSchema, ({ org, user, params, body }) =>
    checkIn(org, user, params.id, body),
  );
}
