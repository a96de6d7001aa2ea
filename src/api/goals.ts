import type { KeyResult, Objective, ObjectiveLevel } from '@/shared/goals';
import type { CreateCheckin, CreateKeyResult, CreateObjective } from '@/shared/requests';

import { ifSet, type RestClient, url } from './rest';

export const goalOperations = (rest: RestClient) => ({
  listGoals: (level?: ObjectiveLevel, period?: string) => rest.get<Objective[]>('/goals', ifSet({ level, period })),
  createGoal: (input: CreateObjective) => rest.post<Objective>('/goals', input),
  addGoalKeyResult: (goalId: string, input: CreateKeyResult) =>
    rest.post<KeyResult>(url`/goals/${goalId}/key-results`, input),
  addGoalCheckin: (goalId: string, input: CreateCheckin) => rest.post<void>(url`/goals/${goalId}/checkins`, input),
});
