import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { MINUTE } from '@/shared/basics/durations';

const onForeground = vi.hoisted(() => ({ isInFront: vi.fn(() => true), tellOnline: vi.fn() }));
vi.mock('@/platform/onForeground', () => onForeground);

beforeEach(() => {
  vi.useFakeTimers();
  vi.resetModules();
  vi.clearAllMocks();
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('a server that is away is asked for every few seconds, and not while nobody looks', async () => {
  const { seekServer } = await import('./seekServer');
  let status = 502;
  const ask = vi.fn(async () => ({ status }));
  vi.stubGlobal('fetch', ask);
  void seekServer();
  await vi.advanceTimersByTimeAsync(10 * MINUTE);
  expect(ask.mock.calls.length).toBeGreaterThan(40);
  onForeground.isInFront.mockReturnValue(false);
  await vi.advanceTimersByTimeAsync(MINUTE);
  ask.mockClear();
  await vi.advanceTimersByTimeAsync(480 * MINUTE);
  expect([ask.mock.calls.length, onForeground.tellOnline.mock.calls.length]).toEqual([0, 0]);

  onForeground.isInFront.mockReturnValue(true);
  void seekServer(); // The screens have loaded when the person came back, and found no server.
  status = 401;
  await vi.advanceTimersByTimeAsync(15_000);
  expect(onForeground.tellOnline).toHaveBeenCalledOnce();
});

test('a server that always fails at one request is not asked for all others again and again', async () => {
  const { seekServer } = await import('./seekServer');
  vi.stubGlobal('fetch', async () => ({ status: 401 }));
  onForeground.tellOnline.mockImplementation(() => void setTimeout(seekServer, 100)); // The request fails once more.
  void seekServer();
  await vi.advanceTimersByTimeAsync(30 * MINUTE);
  expect(onForeground.tellOnline.mock.calls.length).toBeLessThan(60);
});
