import type * as Phone from './coverScreen';

/** What closes is gone at once, and the second half of a double tap would hit whatever lay under it. */
export const coverScreen: typeof Phone.coverScreen = () => {
  const cover = document.createElement('div');
  cover.style.cssText = 'position:fixed;inset:0;z-index:10000';
  document.body.append(cover);
  setTimeout(() => cover.remove(), 250);
};
