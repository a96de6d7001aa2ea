import type * as Phone from './heldDown';

/**
 * Letting go presses nothing. A browser makes a click of that for whatever lies under the finger by then: the ground of
 * the menu that has opened, or the next card. So only a press counts that begins later.
 */
function letGo() {
  const listening = new AbortController();
  const options = { capture: true, signal: listening.signal };
  addEventListener('pointerdown', () => listening.abort(), options);
  // Keys and screen readers click without a pointer, and are heard.
  addEventListener('click', (click) => click.detail > 0 && click.stopPropagation(), options);
}

/** A mouse has a button for it, and a keyboard a key. A finger is heard already, though browsers tell of it once more. */
export const heldDown: typeof Phone.heldDown = (openMenu, act = openMenu) => {
  const onLongPress =
    act &&
    (() => {
      letGo();
      act();
    });
  if (!openMenu) return { onLongPress };
  const onContextMenu = (event: { nativeEvent: PointerEvent; preventDefault: () => void }) => {
    if (getSelection()?.toString()) return; // Somebody wants to copy these words.
    event.preventDefault();
    if (event.nativeEvent.pointerType !== 'touch') openMenu();
  };
  return { onLongPress, onContextMenu };
};
