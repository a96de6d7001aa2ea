import { elementOf } from './focusPlace.web';
import type * as Phone from './showFocused';

/** For what only moves along with something scrolled: a control in it that the keys reach comes into view with its place. */
export const showFocused: typeof Phone.showFocused = (event, scroller) => {
  const { target, currentTarget } = event as unknown as Record<'target' | 'currentTarget', HTMLElement>;
  currentTarget.style.overflow = 'clip'; // The browser would scroll this part alone.
  const [place, frame] = [target.getBoundingClientRect(), currentTarget.getBoundingClientRect()];
  const left = Math.min(0, place.left - frame.left) || Math.max(0, place.right - frame.right);
  const scrolled = elementOf(scroller?.getScrollableNode());
  if (left) scrolled?.scrollBy({ left });
};
