import { afterAll, beforeAll, expect, test } from 'vitest';

import type { QvApiClient } from '@/api/client';
import { havingSeen } from '@/api/goesOnFrom';

import { refusal, signIn } from './testing/client';
import { startServer, type TestServer } from './testing/server';

let server: TestServer;
let [nora, amara] = [] as unknown as [QvApiClient, QvApiClient];
beforeAll(async () => {
  server = await startServer();
  nora = await signIn(server);
  amara = await signIn(server, 'amara@wickford.test');
});
afterAll(() => server.stop());

/** What Nora has on her screen, what Amara does meanwhile, and what Nora then taps. */
type Step<Shown> = {
  shown: () => Promise<Shown>;
  meanwhile: (shown: Shown) => Promise<unknown>;
  tap: (shown: Shown) => Promise<unknown>;
};
const step = <Shown>(shown: Step<Shown>['shown'], meanwhile: Step<Shown>['meanwhile'], tap: Step<Shown>['tap']) =>
  ({ shown, meanwhile, tap }) as Step<unknown>;

const newRule = () =>
  nora.createAutomationRule({
    name: 'Tell them',
    enabled: false,
    trigger: { type: 'item_created' },
    actions: [{ type: 'notify', config: { message: 'New work' } }],
  });

const STEPS: Record<string, Step<unknown>> = {
  'a rule is deleted that has been put to use': step(
    newRule,
    ({ id }) => amara.updateAutomationRule(id, { enabled: true }),
    (rule) => nora.deleteAutomationRule(rule),
  ),
  'a rule is switched on that calls an address by now': step(
    newRule,
    ({ id }) => amara.updateAutomationRule(id, { actions: [{ type: 'webhook', config: { url: 'https://a.test' } }] }),
    (rule) => nora.updateAutomationRule(rule.id, havingSeen(rule, { enabled: true })),
  ),
};

test.each(Object.entries(STEPS))('%s: not before the person has seen that', async (_, { shown, meanwhile, tap }) => {
  const before = await shown();
  await meanwhile(before);
  expect(await refusal(tap(before))).toMatch(/meanwhile/);
  // Nobody is in the way of somebody who has nothing old before them.
  expect(await refusal(tap(await shown()))).toBe('accepted');
});
