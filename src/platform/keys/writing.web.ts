import type * as Phone from './writing';

/** At a desk, Enter sends, and with Shift it begins a new line. */
export const sendOnEnter: typeof Phone.sendOnEnter = (event, send) => {
  const { key, shiftKey, isComposing } = event.nativeEvent as unknown as KeyboardEvent;
  if (key !== 'Enter' || shiftKey || isComposing || !matchMedia('(hover: hover)').matches) return;
  event.preventDefault();
  send();
};

/** Gives the focus back to the field, and with it the keyboard, after a tap on a button has taken it. */
export const goOnWriting: typeof Phone.goOnWriting = (field) => field?.focus();
