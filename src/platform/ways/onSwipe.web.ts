import type * as Phone from './onSwipe';

/** How near to the left edge a swipe begins that opens something, and how far a finger moves until it is a swipe. */
const [EDGE, FAR] = [40, 60];

/**
 * Calls `act` for swipes to the left, and for those to the right that begin at the edge, until the returned function is
 * called.
 */
export const onSwipe: typeof Phone.onSwipe = (act) => {
  const screens = document.getElementById('root') ?? document.body;
  let from: Touch | undefined;
  const begin = ({ touches }: TouchEvent) => {
    from = touches.length === 1 ? touches[0] : undefined;
  };
  const move = ({ touches: [finger] }: TouchEvent) => {
    if (!from || !finger) return;
    const [right, down] = [finger.clientX - from.clientX, Math.abs(finger.clientY - from.clientY)];
    if (Math.max(Math.abs(right), down) < FAR) return;
    const isFromEdge = from.clientX - screens.getBoundingClientRect().left < EDGE;
    if (Math.abs(right) > 2 * down && (right < 0 || isFromEdge)) act(right < 0 ? 'left' : 'right');
    from = undefined;
  };
  screens.addEventListener('touchstart', begin, { passive: true });
  screens.addEventListener('touchmove', move, { passive: true });
  return () => {
    screens.removeEventListener('touchstart', begin);
    screens.removeEventListener('touchmove', move);
  };
};
