import type * as Phone from './intoView';
import { elementOf } from './keys/focusPlace.web';
import { keysGoInto } from './keys/keysGoOn.web';

/** Scrolls a view into sight. A browser knows by itself what scrolls around it. */
export const bringIntoView: typeof Phone.bringIntoView = (view) => {
  const element = elementOf(view);
  if (!element) return;
  element.style.scrollMargin = '16px';
  element.scrollIntoView({ block: element.offsetHeight > innerHeight / 2 ? 'start' : 'nearest' });
  keysGoInto(view);
};
