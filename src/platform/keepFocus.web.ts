import type { MouseEvent } from 'react';

/** For a view in which clicks choose something and take nothing from the field that is being typed into. */
export const keepsFocus = { onMouseDown: (event: MouseEvent) => event.preventDefault() };
