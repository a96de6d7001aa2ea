/** What a long press does: it opens the menu of a thing, unless that has something better to do. */
export const heldDown = (openMenu?: () => void, onLongPress = openMenu) => ({ onLongPress });
