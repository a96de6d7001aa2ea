import type { MouseEvent } from 'react';

/** Keeps the focus in the field that is being typed into, for a view in which clicks choose something. */
export const keepsFocus = { onMouseDown: (event: MouseEvent) => event.preventDefault() };
