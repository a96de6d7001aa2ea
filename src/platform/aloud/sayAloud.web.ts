import type * as Phone from './sayAloud';

/** After how many milliseconds the words are removed, so that nobody meets them later as if they stood on the page. */
const FORGOTTEN_AFTER_MS = 5000;
/** After how many milliseconds the words come: a screen reader has to know the place before it hears changes there. */
const HEARD_AFTER_MS = 100;

export const sayAloud: typeof Phone.sayAloud = (text) => {
  // Over an open dialogue, some screen readers hear only what belongs to it.
  [...document.querySelectorAll('[aria-modal=true]')].at(-1)?.setAttribute('aria-owns', 'aloud');
  const words = document.createElement('p');
  words.textContent = text;
  setTimeout(() => document.querySelector('#aloud')?.append(words), HEARD_AFTER_MS);
  setTimeout(() => words.remove(), FORGOTTEN_AFTER_MS);
};
