import { beforeEach, expect, test, vi } from 'vitest';

import { createAutosave } from './autosave';

beforeEach(() => void vi.useFakeTimers());

/** Saves that end when the test says so. */
function slowSave() {
  const ends: ((failure?: Error) => void)[] = [];
  const save = vi.fn(
    () => new Promise<void>((resolve, reject) => ends.push((failure) => (failure ? reject(failure) : resolve()))),
  );
  return { save, end: (failure?: Error) => ends.shift()?.(failure) };
}

test('changes are saved together once the person pauses, and one that comes during a save follows it', async () => {
  const { save, end } = slowSave();
  const autosave = createAutosave(save, 1200);
  autosave.mark();
  vi.advanceTimersByTime(1000);
  autosave.mark();
  vi.advanceTimersByTime(1000);
  expect(save).not.toHaveBeenCalled();
  vi.advanceTimersByTime(200);
  expect(save).toHaveBeenCalledOnce();

  autosave.mark();
  vi.advanceTimersByTime(5000);
  expect(save).toHaveBeenCalledOnce();
  end();
  await vi.waitFor(() => expect(save).toHaveBeenCalledTimes(2));
});

test('somebody who writes without a pause is saved every few seconds', async () => {
  const save = vi.fn(async () => {});
  const autosave = createAutosave(save, 1200);
  for (let second = 0; second < 12; second++) {
    autosave.mark();
    await vi.advanceTimersByTimeAsync(1000);
  }
  expect(save).toHaveBeenCalledTimes(2);
});

test('what could not be saved is saved by the next flush', async () => {
  const { save, end } = slowSave();
  const autosave = createAutosave(save, 1200);
  autosave.mark();
  const lost = autosave.flush();
  end(new Error('lost'));
  await expect(lost).rejects.toThrow('lost');
  const saved = autosave.flush();
  end();
  await saved;
  await autosave.flush();
  expect(save).toHaveBeenCalledTimes(2);
});

test('after a stop nothing is saved', async () => {
  const { save } = slowSave();
  const autosave = createAutosave(save, 1200);
  autosave.mark();
  await autosave.stop();
  vi.advanceTimersByTime(5000);
  expect(save).not.toHaveBeenCalled();
});
