/** What opens the menu of a thing: a long press. */
export const heldDown = (openMenu?: () => void) => ({ onLongPress: openMenu });
