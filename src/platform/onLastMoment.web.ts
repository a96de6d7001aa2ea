import type * as Phone from './onLastMoment';

/** A browser asks before it closes a page that holds something unsaved, and whoever closes it then means to. */
export const onLastMoment: typeof Phone.onLastMoment = () => () => {};
