import type * as Phone from './pressKeys';

/**
 * The keys that press a control. Buttons know theirs; the space bar is also expected of check boxes, tabs and menus. A
 * link answers to Enter, which browsers do by themselves only for one that has an address.
 */
export const pressedByKeys: typeof Phone.pressedByKeys = (role, press) => {
  if (role === 'button') return {};
  const pressKey = role === 'link' ? 'Enter' : ' ';
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== pressKey) return;
    event.preventDefault(); // The space bar would scroll the page.
    press();
  };
  return { tabIndex: 0, onKeyDown };
};
