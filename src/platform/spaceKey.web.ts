import type * as Phone from './spaceKey';

/** The space bar presses buttons by itself, and people expect it of check boxes, tabs and menus, too. */
export const pressedBySpace: typeof Phone.pressedBySpace = (role, press) => {
  if (role === 'button' || role === 'link') return {};
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== ' ') return;
    event.preventDefault(); // It would scroll the page.
    press();
  };
  return { onKeyDown };
};
