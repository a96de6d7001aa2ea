import type * as Phone from './heldDown';

/**
 * Ignores the click that browsers make of a lifted finger. It would press whatever lies there by then: the ground of
 * the menu that has opened, or the next card. Only a press counts that begins later.
 */
function letGo() {
  const listening = new AbortController();
  const options = { capture: true, signal: listening.signal };
  addEventListener('pointerdown', () => listening.abort(), options);
  // Keys and screen readers click without a pointer, and are heard.
  addEventListener('click', (click) => click.detail > 0 && click.stopPropagation(), options);
}

/**
 * Opens a menu by a long press, a mouse's right button or the keyboard's menu key. Browsers report a long press twice,
 * so the second one is ignored.
 */
export const heldDown: typeof Phone.heldDown = (openMenu, act = openMenu) => {
  const onLongPress =
    act &&
    (() => {
      letGo();
      act();
    });
  if (!openMenu) return { onLongPress };
  const onContextMenu = (event: { nativeEvent: PointerEvent; preventDefault: () => void }) => {
    if (getSelection()?.toString()) return; // Somebody has selected words to copy.
    event.preventDefault();
    if (event.nativeEvent.pointerType !== 'touch') openMenu();
  };
  return { onLongPress, onContextMenu };
};
