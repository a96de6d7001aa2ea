import type * as Phone from './chosenState';

/** Browsers have a word of their own for each kind of control, and keep silent about the others. */
const WORDS: Record<string, string> = {
  tab: 'aria-selected',
  option: 'aria-selected',
  radio: 'aria-checked',
  menuitem: 'aria-current',
  link: 'aria-current',
};

export const chosenState: typeof Phone.chosenState = (role, isChosen) => ({
  [WORDS[role] ?? 'aria-pressed']: isChosen,
});
