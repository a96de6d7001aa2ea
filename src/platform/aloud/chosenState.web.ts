import type * as Phone from './chosenState';

/** The attribute that says "chosen", by the role of the control. Browsers ignore the others. */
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
