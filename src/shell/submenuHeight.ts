const LEAST = 168;
/** The height of the rows of the open module and of the next. */
const OTHER_ROWS = 100;
const ENTRY = 44;

/**
 * The height up to which the menu of the open module does not scroll by itself. The list of modules leaves room for
 * some of the others; where it has too little, the menu has no limit and scrolls with the list.
 */
export function submenuHeight(entries: number, windowHeight: number, listHeight: number): number | undefined {
  const usual = Math.max(LEAST, Math.round(windowHeight * 0.48));
  if (listHeight === 0) return usual; // The list is not laid out yet.
  const room = listHeight - OTHER_ROWS;
  if (room < LEAST) return undefined;
  const limit = Math.min(usual, room);
  const cut = (Math.floor(limit / ENTRY - 0.5) + 0.5) * ENTRY; // Half an entry tells that there are more.
  return entries * ENTRY > limit ? cut : limit;
}
