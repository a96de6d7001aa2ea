import type * as Phone from './sayAloud';

/** Nobody should meet the words later, as if they stood on the page. */
const FORGOTTEN_AFTER_MS = 5000;

export const sayAloud: typeof Phone.sayAloud = (text) => {
  const words = document.createElement('p');
  words.textContent = text;
  document.querySelector('#aloud')?.append(words);
  setTimeout(() => words.remove(), FORGOTTEN_AFTER_MS);
};
