import type * as Phone from './keysGoOn';
import { isDoneByKeys } from './lostFocus.web';

/** Who has tapped the button would only get a keyboard in their way, or lose the one that they type on. */
export const keysGoTo: typeof Phone.keysGoTo = (place) => {
  if (isDoneByKeys()) place?.focus();
};

export const keysGoOnHere: typeof Phone.keysGoOnHere = (isHere) => (isHere ? { ref: keysGoTo } : {});
