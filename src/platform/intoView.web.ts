import type * as Phone from './intoView';

/** A browser knows by itself what scrolls around it. */
export const bringIntoView: typeof Phone.bringIntoView = (view) => {
  const element = view as unknown as HTMLElement | null;
  if (!element) return;
  element.style.scrollMargin = '16px';
  element.scrollIntoView({ block: element.offsetHeight > innerHeight / 2 ? 'start' : 'nearest' });
  followByKeys(element);
};

const CONTROLS = 'button:not(:disabled), input, textarea, [tabindex="0"]';

/** Who has opened or added it by keys stood at a button that may be out of sight now. They go on in what has come. */
function followByKeys(element: HTMLElement) {
  const button = document.activeElement;
  if (!button?.matches(':focus-visible:not(input, textarea)')) return;
  const { x, y, width, height } = button.getBoundingClientRect();
  if (button.contains(document.elementFromPoint(x + width / 2, y + height / 2))) return;
  element.tabIndex = -1;
  element.style.outline = 'none';
  (element.querySelector<HTMLElement>(CONTROLS) ?? element).focus({ preventScroll: true });
}
