/*
 * Checks goals through signed-in clients: how progress is worked out, how check-ins move it, and
 * who may see a goal. All tests share one server and two people, so goals made by one test are
 * still there for the next. Tests therefore look for their own goal by id or title.
 */
import { expect, test } from 'vitest';

import { refusal, signIn } from '../testing/client';
import { testServer } from '../testing/testServer';

const server = await testServer();
const nora = await signIn(server);
const elias = await signIn(server, 'elias@wickford.test');
const period = '2020-Q1';

// The columns are start, target, current and expected percent. From 100 down to 20, a value of 60
// has gone 40 of 80, so 50. A value before the start gives 0 and one past the target gives 100.
// With start and target both 5, there is no way to divide by, so 5 gives 100 and 4 gives 0.
test.each([
  [0, 100, 25, 25],
  [0, 3, 1, 33],
  [100, 20, 60, 50],
  [100, 20, 10, 100],
  [10, 20, 5, 0],
  [5, 5, 5, 100],
  [5, 5, 4, 0],
])('from %d to %d, %d is %d %% of the way', async (startValue, targetValue, currentValue, progress) => {
  const { id } = await nora.createGoal({ title: 'Less returned glass', period });
  const result = await nora.addGoalKeyResult(id, { title: 'Broken shades', startValue, targetValue, currentValue });
  expect(result.progress).toBe(progress);
});

test('a check-in with a value moves its key result and with it the goal', async () => {
  const { id } = await nora.createGoal({ title: 'Sell abroad', level: 'team', period });
  // Elias looks for Nora's goal, which he can see because its level is 'team'.
  const find = async () => (await elias.listGoals('team', period)).find((goal) => goal.id === id);
  expect(await find()).toMatchObject({ status: 'on_track', progress: 0, ownerLabel: 'Nora Wickford', keyResults: [] });
  const { id: krId } = await nora.addGoalKeyResult(id, { title: 'Shops in Norway', targetValue: 4 });
  await nora.addGoalKeyResult(id, { title: 'Shops in Sweden', targetValue: 4 });
  await elias.addGoalCheckin(id, { note: 'Oslo said yes.', krId, value: 2 });
  await elias.addGoalCheckin(id, { note: 'Bergen thinks about it.', krId: null, value: null });
  // Norway stands at 2 of 4, so 50, and Sweden at 0, which makes 25 on average. The second
  // check-in has no value and leaves both as they were.
  expect(await find()).toMatchObject({ progress: 25, keyResults: [{ currentValue: 2 }, { currentValue: 0 }] });
  // The latest note comes first.
  expect((await find())?.notes?.map(({ note, authorName }) => [note, authorName])).toEqual([
    ['Bergen thinks about it.', 'Elias Brandt'],
    ['Oslo said yes.', 'Elias Brandt'],
  ]);
  // An unknown key result is refused before the note is stored.
  expect(await refusal(elias.addGoalCheckin(id, { note: 'Lost?', krId: 'none', value: 1 }))).toBe(
    'This key result no longer exists.',
  );
});

test('what people aim for themselves is theirs alone', async () => {
  // No level is given, and the goal is then found among the individual ones.
  const { id } = await elias.createGoal({ title: 'Learn to blow glass', period });
  const titles = async (client: typeof nora) =>
    (await client.listGoals('individual', period)).map((goal) => goal.title);
  expect(await titles(elias)).toEqual(['Learn to blow glass']);
  // Nora has individual goals of her own from the first test, so her list is not empty.
  expect(await titles(nora)).not.toContain('Learn to blow glass');
  // She gets the same answer as for a goal that does not exist, which does not give away that it
  // does.
  expect(await refusal(nora.addGoalCheckin(id, { note: 'How is it going?' }))).toBe('This goal no longer exists.');
});
