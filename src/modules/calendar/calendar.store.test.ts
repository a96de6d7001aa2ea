import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';

import { apiClient } from '@/api/client';
import { changePerson } from '@/session/person';
import type { CalendarEvent } from '@/shared/calendar';

import { keepLoaded, useCalendarStore } from './calendar.store';

const calendar = () => useCalendarStore.getState();
const event = (id: string, about: Partial<CalendarEvent> = {}) => ({ id, ...about }) as CalendarEvent;
const answer = (...events: CalendarEvent[]) => ({ events });

beforeEach(() => {
  vi.restoreAllMocks();
  changePerson();
});

test('the view shown last is the one whose events show, without the cancelled ones', async () => {
  const answers: ((list: { events: CalendarEvent[] }) => void)[] = [];
  vi.spyOn(apiClient, 'listCalendarEvents').mockImplementation(() => new Promise((give) => answers.push(give)));
  const stop = keepLoaded();
  calendar().setAnchor(new Date());
  expect(answers).toHaveLength(2);
  answers[1]?.(answer(event('new'), event('off', { status: 'cancelled' })));
  answers[0]?.(answer(event('old')));
  await expect.poll(() => calendar().loading).toBe(false);
  expect(calendar().events).toEqual([event('new')]);
  stop();
  calendar().setMode('week');
  expect(answers).toHaveLength(2);
});

test('what was changed stands in its place, what was deleted is gone, and a refusal changes nothing', async () => {
  vi.spyOn(apiClient, 'listCalendarEvents').mockResolvedValue(answer(event('a'), event('b')));
  await calendar().load();
  vi.spyOn(apiClient, 'updateCalendarEvent').mockResolvedValue(event('a', { title: 'Changed' }));
  await calendar().update('a', {});
  expect(calendar().events).toEqual([event('a', { title: 'Changed' }), event('b')]);

  const remove = vi.spyOn(apiClient, 'deleteCalendarEvent').mockRejectedValueOnce(null).mockResolvedValue();
  await expect(calendar().remove(event('a'))).rejects.toBeNull();
  expect(calendar()).toMatchObject({ error: 'Could not delete event.', events: [{ id: 'a' }, { id: 'b' }] });
  await calendar().remove(event('a'));
  expect(calendar().events).toEqual([event('b')]);
  expect(remove).toHaveBeenCalledTimes(2);
});

test('a failed load keeps the events and its reason, until a refresh has an answer', async () => {
  const list = vi.spyOn(apiClient, 'listCalendarEvents').mockResolvedValue(answer(event('a')));
  await calendar().load();
  list.mockRejectedValueOnce(null);
  await calendar().refresh();
  expect(calendar()).toMatchObject({ error: 'Could not load calendar.', events: [{ id: 'a' }], refreshing: false });
  await calendar().load({ silent: true });
  expect(calendar().error).toBe('Could not load calendar.');
  const refreshed = calendar().refresh();
  expect(calendar().error).toBe('Could not load calendar.');
  await refreshed;
  expect(calendar().error).toBeNull();
});

test('whoever looks at today finds the new day in the morning, and any other day as it was', () => {
  vi.spyOn(apiClient, 'listCalendarEvents').mockResolvedValue(answer());
  const [evening, morning] = [new Date(2030, 4, 14, 18), new Date(2030, 4, 15, 8)];
  vi.useFakeTimers({ now: morning });
  onTestFinished(() => void vi.useRealTimers());
  const anchorOnReturn = (anchor: Date) => {
    useCalendarStore.setState({ anchor, now: evening });
    keepLoaded()();
    return calendar().anchor;
  };
  expect(anchorOnReturn(new Date(2030, 4, 14, 9))).toEqual(morning);
  expect(anchorOnReturn(new Date(2030, 4, 20))).toEqual(new Date(2030, 4, 20));
});

test('what was saved comes into view, and hides nothing of what comes up before it', () => {
  const { setMode, setAnchor, showSaved } = calendar();
  const [today, soon, late] = [new Date(2030, 4, 14, 9), new Date(2030, 4, 30, 15), new Date(2031, 0, 2, 15)];
  setAnchor(today);
  setMode('schedule');
  showSaved(soon);
  expect(calendar().anchor).toBe(today);
  showSaved(late);
  expect(calendar().anchor).toBe(late);
  setMode('week');
  showSaved(soon);
  expect(calendar().anchor).toBe(soon);
});
