import { expect, test, vi } from 'vitest';

import { apiClient } from '@/api/client';
import { RequestFailure } from '@/api/http';
import { lastWords } from '@/platform/storage/lastWords';

import { useAuthStore } from './auth.store';
import { screensSeen, takeUnfinished } from './unfinished';

const person = (id: string) => ({ id, email: `${id}@wickford.test`, roles: [], orgId: 'wickford', isPlatform: false });

const SCREENS = { routes: [{ name: 'MailCompose' }] };

test.each([
  ['nora', 'Lamps for Oslo'],
  ['theo', undefined],
])('what was typed before a start without a network waits for its writer alone: %s', async (next, found) => {
  let device = [JSON.stringify({ userId: 'nora', texts: { letter: 'Lamps for Oslo' }, screens: SCREENS })];
  vi.spyOn(lastWords, 'read').mockImplementation(async () => device);
  vi.spyOn(lastWords, 'forget').mockImplementation(async () => {
    device = [];
  });
  vi.spyOn(apiClient, 'me').mockRejectedValue(new RequestFailure());
  vi.spyOn(apiClient, 'login').mockResolvedValue({
    user: person(next),
    accessToken: 'access',
    refreshToken: 'refresh',
    expiresIn: 900,
  });
  for (const _start of ['in a tunnel', 'still there']) {
    useAuthStore.setState(useAuthStore.getInitialState(), true);
    await apiClient.setTokens('access', 'refresh');
    await useAuthStore.getState().bootstrap();
    expect(device).toHaveLength(1);
  }
  await useAuthStore.getState().login(person(next).email, 'password');
  expect(device).toHaveLength(found ? 1 : 0);
  expect(takeUnfinished('letter')).toBe(found);
  expect(screensSeen()).toEqual(found && SCREENS); // A reload of the page leads there.
  useAuthStore.setState({ user: null });
});
