import type * as Phone from './heldDown';

/** A mouse has a button for it, and a keyboard a key. A finger is heard already, though browsers tell of it once more. */
export const heldDown: typeof Phone.heldDown = (openMenu) => {
  if (!openMenu) return { onLongPress: undefined };
  const onContextMenu = (event: { nativeEvent: PointerEvent; preventDefault: () => void }) => {
    if (getSelection()?.toString()) return; // Somebody wants to copy these words.
    event.preventDefault();
    if (event.nativeEvent.pointerType !== 'touch') openMenu();
  };
  return { onLongPress: openMenu, onContextMenu };
};
