import type * as Phone from './intoView';
import { isDoneByKeys } from './lostFocus.web';

/** A browser knows by itself what scrolls around it. */
export const bringIntoView: typeof Phone.bringIntoView = (view) => {
  const element = view as unknown as HTMLElement | null;
  if (!element) return;
  element.style.scrollMargin = '16px';
  element.scrollIntoView({ block: element.offsetHeight > innerHeight / 2 ? 'start' : 'nearest' });
  followByKeys(element);
};

const CONTROLS = 'button:not(:disabled), input, textarea, [tabindex="0"]';

/** Who has opened or added it by keys goes on in it. Where it has nothing but words, only who would lose sight of their place does. */
function followByKeys(element: HTMLElement) {
  const place = document.activeElement;
  if (!place || !isDoneByKeys() || element.contains(place)) return;
  const { x, y, width, height } = place.getBoundingClientRect();
  const isInSight = place.contains(document.elementFromPoint(x + width / 2, y + height / 2));
  const control = element.querySelector<HTMLElement>(CONTROLS);
  if (isInSight && !control) return;
  element.tabIndex = -1;
  element.style.outline = 'none';
  (control ?? element).focus({ preventScroll: true });
}
