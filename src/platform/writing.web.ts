import type * as Phone from './writing';

/** At a desk, Enter sends, and with Shift it begins a new line. */
export const sendOnEnter: typeof Phone.sendOnEnter = (event, send) => {
  const { key, shiftKey, isComposing } = event.nativeEvent as unknown as KeyboardEvent;
  if (key !== 'Enter' || shiftKey || isComposing || !matchMedia('(hover: hover)').matches) return;
  event.preventDefault();
  send();
};

/** A tap on a button takes the focus, and with it the keyboard, from the field. */
export const goOnWriting: typeof Phone.goOnWriting = (field) => field?.focus();
