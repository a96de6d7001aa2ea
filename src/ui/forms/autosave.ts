import { isLeaving } from '@/platform/holdPage';

/** The most that somebody who writes without a pause can lose, in milliseconds. */
const LONGEST_WAIT = 5000;

/**
 * A debounced queue of saves: what a person writes is saved some time after the last change, and never twice at once.
 * A change during a save is saved when that has ended. What could not be saved waits for the next change or flush.
 */
export function createAutosave(save: () => Promise<unknown>, wait: number) {
  let changed = false;
  let running: Promise<void> | null = null;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let latest = Number.POSITIVE_INFINITY;

  async function run() {
    while (changed) {
      // Somebody who closes the page although it has asked discards the text. Somebody who stays has it saved soon.
      while (isLeaving()) await new Promise((resolve) => setTimeout(resolve, 200));
      changed = false;
      latest = Number.POSITIVE_INFINITY;
      try {
        await save();
      } catch (failure) {
        changed = true;
        throw failure;
      }
    }
  }

  /** Saves at once what waits, and fails when that fails. */
  function flush(): Promise<void> {
    clearTimeout(timer);
    running ??= run().finally(() => {
      running = null;
    });
    return running;
  }

  return {
    mark: () => {
      changed = true;
      clearTimeout(timer);
      latest = Math.min(latest, Date.now() + LONGEST_WAIT);
      timer = setTimeout(() => flush().catch(() => {}), Math.min(wait, latest - Date.now()));
    },
    flush,
    /** Saves nothing more, and gives the save that is still under way, since what it writes may have to be undone. */
    stop: async () => {
      clearTimeout(timer);
      changed = false;
      await running?.catch(() => {});
    },
  };
}
