import { beforeEach, expect, test, vi } from 'vitest';

import { apiClient } from '@/api/client';
import { RequestFailure } from '@/api/http';
import { storage } from '@/api/storage';

import { useAuthStore } from './auth.store';
import { onSignOut } from './person';

const auth = () => useAuthStore.getState();
const nora = { id: 'nora', email: 'nora@wickford.test', roles: [], orgId: 'wickford', isPlatform: false };
const session = { user: nora, accessToken: 'access', refreshToken: 'refresh', expiresIn: 900 };
const WICKFORD = { companyName: 'Wickford', primaryColor: '#1E4D4A' };
const lost = () => Promise.reject(new RequestFailure());

beforeEach(async () => {
  vi.restoreAllMocks();
  vi.spyOn(apiClient, 'brandingContext').mockResolvedValue({ custom: true, branding: WICKFORD });
  await apiClient.clearTokens();
  await storage.setBrandProfile(null);
  useAuthStore.setState(useAuthStore.getInitialState(), true);
});

test.each([
  ['nothing is stored', null, null, undefined],
  ['the session holds', 'access', 'refresh', nora],
  ['only the refresh token is left', null, 'refresh', nora],
])('when %s, the start knows who is signed in', async (_, access, refresh, user) => {
  await apiClient.setTokens(access, refresh);
  const me = vi.spyOn(apiClient, 'me').mockResolvedValue(nora);
  const renew = vi.spyOn(apiClient, 'refreshSession').mockResolvedValue(session);
  await auth().bootstrap();
  expect(auth()).toMatchObject({ ready: true, bootstrapping: false, user: user ?? null });
  expect([me, renew].map(({ mock }) => mock.calls.length)).toEqual([access ? 1 : 0, user && !access ? 1 : 0]);
});

test('a start without a network signs out, under the brand that the device remembers', async () => {
  vi.spyOn(apiClient, 'login').mockResolvedValue(session);
  await auth().login('nora@wickford.test', 'password');
  useAuthStore.setState(useAuthStore.getInitialState(), true);
  await apiClient.setTokens('access', 'refresh');
  vi.spyOn(apiClient, 'me').mockImplementation(lost);
  await auth().bootstrap();
  expect(auth()).toMatchObject({ ready: true, user: null, brand: { name: 'Wickford' } });
  expect([await storage.getAccessToken(), await storage.getRefreshToken()]).toEqual([null, null]);
});

test('whoever loses the session at work reads why, and whoever was signed out already does not', async () => {
  vi.spyOn(apiClient, 'login').mockResolvedValue(session);
  vi.spyOn(apiClient, 'tryRefresh').mockResolvedValue(false);
  vi.stubGlobal('fetch', async () => new Response('{}', { status: 401 }));
  const ask = () => apiClient.listCalendarSubscriptions().catch(() => {});
  await ask();
  await vi.waitFor(() => expect(auth().user).toBeNull());
  expect(auth().error).toBeNull();
  await auth().login('nora@wickford.test', 'password');
  await ask();
  await vi.waitFor(() => expect(auth()).toMatchObject({ user: null, error: 'Your session has ended. Sign in again.' }));
  vi.unstubAllGlobals();
});

test('an address is remembered as long as the person wants it', async () => {
  vi.spyOn(apiClient, 'login').mockResolvedValue(session);
  await auth().login(' Nora@Wickford.test ', 'password');
  expect([await storage.getRememberMe(), await storage.getRememberedEmail()]).toEqual([true, 'nora@wickford.test']);
  await auth().login('nora@wickford.test', 'password', false);
  expect([await storage.getRememberMe(), await storage.getRememberedEmail()]).toEqual([false, null]);
});

test.each([
  ['without a network', lost],
  ['while nothing answers', () => new Promise(() => {})],
])('a sign-out works %s, and takes along what the person leaves on the device', async (_, fetch) => {
  const clear = vi.fn(lost);
  onSignOut(clear);
  vi.spyOn(apiClient, 'login').mockResolvedValue(session);
  vi.stubGlobal('fetch', fetch);
  await auth().login('nora@wickford.test', 'password');
  await apiClient.setTokens('access', 'refresh');
  vi.useFakeTimers();
  await Promise.all([auth().logout(), vi.advanceTimersByTimeAsync(3000)]);
  vi.useRealTimers();
  vi.unstubAllGlobals();
  expect(clear).toHaveBeenCalledWith('nora');
  expect(auth()).toMatchObject({ user: null, brand: { name: 'Wickford' } });
  expect(await storage.getRefreshToken()).toBeNull();
});

test.each([
  ['the server has ended the session', async () => new Response('{}', { status: 401 }), true],
  ['only the network is away', lost, false],
])('when %s, it is known whether the device keeps what the person has read', async (_, fetch, isCleared) => {
  const clear = vi.fn(async () => {});
  onSignOut(clear);
  vi.spyOn(apiClient, 'login').mockResolvedValue(session);
  vi.stubGlobal('fetch', fetch);
  await auth().login('nora@wickford.test', 'password');
  await apiClient.setTokens('access', 'refresh');
  await apiClient.me().catch(() => {});
  expect(clear.mock.calls).toEqual(isCleared ? [['nora']] : []);

  // At the next start nobody can say any more whose session it was, and the same is cleared.
  clear.mockClear();
  useAuthStore.setState(useAuthStore.getInitialState(), true);
  await apiClient.setTokens('access', 'refresh');
  await auth().bootstrap();
  vi.unstubAllGlobals();
  expect(clear.mock.calls).toEqual(isCleared ? [[undefined]] : []);
});
