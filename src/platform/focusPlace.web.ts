/** Where keys can stand. What has no role only takes taps. */
export const CONTROLS = ':is(button, input, textarea, [role][tabindex="0"])';

/** The browser's own element behind what the app has drawn. */
export const elementOf = (drawn: unknown) => drawn as HTMLElement | null;

/** What has the keys: the whole page, where no control has them. */
export const keysPlace = () => document.activeElement as HTMLElement;

export type FocusPlace = {
  /** The control. Once it has gone, alone or with its row: what has come in its place, the next of its kind, or the one before. */
  here: () => HTMLElement | undefined;
  /** What it stood in, the nearest first. */
  around: HTMLElement[];
};

/** Remembers where a control stands. */
export function placeOf(control: HTMLElement): FocusPlace {
  const besides = new Map<
    HTMLElement,
    { before: Element | null; after: Element | null; wasAlike: (Element | null)[] }
  >();
  for (let at = control; at.parentElement && at.parentElement !== document.body; at = at.parentElement) {
    const { className, previousElementSibling: before, nextElementSibling: after } = at;
    besides.set(at, { before, after, wasAlike: [after, before].filter((row) => row?.className === className) });
  }
  const here = () => {
    if (control.isConnected) return control;
    let gone = control;
    while (gone.parentElement) gone = gone.parentElement;
    const { before = null, after = null, wasAlike = [] } = besides.get(gone) ?? {};
    // Rows of one kind look different for a while, such as when one is pressed or can't be.
    const alike = [after, before].filter((row) => wasAlike.includes(row) || row?.className === gone.className);
    const next = before?.isConnected ? before.nextElementSibling : null;
    for (const row of next === after ? alike : [next, ...alike]) {
      const found = row?.isConnected && (row.matches(CONTROLS) ? row : row.querySelector(CONTROLS));
      if (found) return found as HTMLElement;
    }
    return undefined;
  };
  return { here, around: [...besides.keys()].slice(1) };
}

/** Takes the keys also to what is no control, such as the part of the screen in which one stood. */
export function focusOn(place: HTMLElement): void {
  if (place.tabIndex < 0 && !place.hasAttribute('tabindex')) {
    place.tabIndex = -1;
    place.style.outline = 'none';
    place.addEventListener('blur', () => place.removeAttribute('tabindex'), { once: true });
    // A screen reader would read all that is in it.
    if (!place.role && place.querySelector(CONTROLS)) place.role = 'group';
  }
  place.focus({ preventScroll: true });
}

/** Browsers are content with the edge of what stands beside the screen. */
export const showWhole = (control: HTMLElement): void =>
  control.scrollIntoView({ block: 'nearest', inline: 'nearest' });

/** For what arrows lead to. */
export function focusWhole(control?: HTMLElement): void {
  if (!control) return;
  control.focus();
  showWhole(control);
}
