import type * as Phone from './keysGoOn';

/** Who has tapped the button would only get a keyboard in their way. */
export const keysGoTo: typeof Phone.keysGoTo = (field) => {
  if (document.activeElement?.matches(':focus-visible')) field?.focus();
};

export const keysGoOnHere: typeof Phone.keysGoOnHere = (isHere) => (isHere ? { ref: keysGoTo } : {});
