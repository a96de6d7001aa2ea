/** How near to the left edge a swipe begins that opens something, and how far a finger goes until it is a swipe. */
const [EDGE, FAR] = [40, 60];

/** Hears of swipes to the left, and of those to the right that come from the edge, until the function that it gives is called. */
export function onSwipe(area: HTMLElement, act: (to: 'left' | 'right') => void) {
  let from: Touch | undefined;
  const begin = ({ touches }: TouchEvent) => {
    from = touches.length === 1 ? touches[0] : undefined;
  };
  const move = ({ touches: [finger] }: TouchEvent) => {
    if (!from || !finger) return;
    const [right, down] = [finger.clientX - from.clientX, Math.abs(finger.clientY - from.clientY)];
    if (Math.max(Math.abs(right), down) < FAR) return;
    const isFromEdge = from.clientX - area.getBoundingClientRect().left < EDGE;
    if (Math.abs(right) > 2 * down && (right < 0 || isFromEdge)) act(right < 0 ? 'left' : 'right');
    from = undefined;
  };
  area.addEventListener('touchstart', begin, { passive: true });
  area.addEventListener('touchmove', move, { passive: true });
  return () => {
    area.removeEventListener('touchstart', begin);
    area.removeEventListener('touchmove', move);
  };
}
