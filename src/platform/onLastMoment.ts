import { onBackground } from './onBackground';

/** Hears when the app may end without another word: once the person has left it, a phone ends it whenever it wants. */
export const onLastMoment: (listener: () => void) => () => void = onBackground;
