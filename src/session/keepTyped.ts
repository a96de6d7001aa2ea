const cleaners: (() => Promise<unknown>)[] = [];

/** Registers what can go where the device is full, such as a cache of what the server has, too. */
export const onFullDevice = (clean: () => Promise<unknown>) => void cleaners.push(clean);

/**
 * Keeps on this device what somebody has typed. Android gives an app six megabytes for that, and a browser less. Where it
 * is full, caches make room and `write` runs once more, with what there is to keep by then.
 */
export const keepTyped = (write: () => Promise<void>): Promise<void> =>
  write().catch(() => Promise.all(cleaners.map((clean) => clean())).then(write));
