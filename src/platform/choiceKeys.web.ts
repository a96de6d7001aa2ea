import type { KeyboardEvent } from 'react';

import type * as Phone from './choiceKeys';

/** Days or times in rows are one stop for keys, however many there are. Arrows go from one to the next. */
export const choicesKeys: typeof Phone.choicesKeys = (columns) => ({
  onKeyDown: (event: KeyboardEvent) => {
    const steps: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -columns, ArrowDown: columns };
    const step = steps[event.key];
    if (!step) return;
    event.preventDefault(); // It would scroll.
    const choices = [...event.currentTarget.querySelectorAll('button')];
    choices[choices.indexOf(document.activeElement as HTMLButtonElement) + step]?.focus();
  },
});

/** The keys come to the chosen one. */
export const choiceKeys: typeof Phone.choiceKeys = (isChosen) => ({ tabIndex: isChosen ? 0 : -1 });
