import type * as Phone from './firstStart';

/** A browser forgets all that the client keeps at once. */
export const atFirstStart: typeof Phone.atFirstStart = async () => {};
