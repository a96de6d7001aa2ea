import { isLeaving } from './holdPage.web';
import { onBackground } from './onBackground.web';
import type * as Phone from './onLastMoment';

/** A browser on a phone ends pages that nobody sees. On its way out a page is not seen either, but that may be meant. */
export const onLastMoment: typeof Phone.onLastMoment = (listener) => onBackground(() => isLeaving() || listener());
