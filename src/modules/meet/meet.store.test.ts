import { afterEach, expect, test, vi } from 'vitest';

import { apiClient } from '@/api/client';
import type { MeetRecording, MeetRoom } from '@/shared/meet';

import { useMeetStore } from './meet.store';

afterEach(() => vi.restoreAllMocks());
const store = () => useMeetStore.getState();
const refused = () => Promise.reject(new Error());

test('what cannot be loaded leaves the last answer in place, and only lists complain', async () => {
  const room = { id: 'lamps' } as MeetRoom;
  const list = vi.spyOn(apiClient, 'listMeetRooms').mockResolvedValue([room]);
  vi.spyOn(apiClient, 'meetStatus').mockImplementation(refused);
  await store().refreshHome();
  expect(store()).toMatchObject({ upcoming: [room], refreshing: false, error: null });
  expect(store().status).toMatchObject({ livekitReachable: false, message: 'Could not check Meet status' });

  list.mockImplementation(refused);
  await store().loadUpcoming();
  expect(store()).toMatchObject({ upcoming: [room], error: 'Could not load meetings.' });
});

test('a failed action is told to the screen that has started it, and a title of blanks is none', async () => {
  const create = vi.spyOn(apiClient, 'createMeetRoom').mockImplementation(refused);
  await expect(store().createInstant('  ')).rejects.toThrow();
  expect(create).toHaveBeenCalledWith({});
  expect(store().error).toBe('Could not start meeting.');
});

test('a recording leaves the list once the server agrees', async () => {
  const [first, second, third] = ['a', 'b', 'c'].map((id) => ({ id }) as MeetRecording) as [
    MeetRecording,
    MeetRecording,
    MeetRecording,
  ];
  useMeetStore.setState({ recordings: [first, second, third] });
  const remove = vi.spyOn(apiClient, 'deleteMeetRecording').mockImplementation(refused);
  await expect(store().deleteRecording('b')).rejects.toThrow();
  expect(store().recordings).toHaveLength(3);
  remove.mockResolvedValue();
  await store().deleteRecording('b');
  expect(store().recordings).toEqual([first, third]);
});
