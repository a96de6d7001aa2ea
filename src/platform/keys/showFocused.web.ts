import { elementOf } from './focusPlace.web';
import type * as Phone from './showFocused';

/**
 * Scrolls to the element with the focus, within scrolled content or what moves along with it, also where a part of it
 * shows already.
 */
export const showFocused: typeof Phone.showFocused = (event, scroller) => {
  const { target, currentTarget } = event as unknown as Record<'target' | 'currentTarget', HTMLElement>;
  currentTarget.style.overflow = 'clip'; // The browser would scroll this part alone.
  const scrolled = elementOf(scroller?.getScrollableNode());
  if (!scrolled || !target.matches(':focus-visible')) return; // What is tapped stays under the finger.
  const [place, frame] = [target.getBoundingClientRect(), scrolled.getBoundingClientRect()];
  const left = Math.min(0, place.left - frame.left) || Math.max(0, place.right - frame.right);
  if (left) scrolled.scrollBy({ left });
};
