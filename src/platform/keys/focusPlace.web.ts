/** Elements that can have the focus. Those without a role only take taps. */
export const CONTROLS = ':is(button, input, textarea, [role][tabindex="0"])';

/** The browser's own element behind what the app has drawn. */
export const elementOf = (drawn: unknown) => drawn as HTMLElement | null;

/** The element with the focus: the whole page, where no control has it. */
export const keysPlace = () => document.activeElement as HTMLElement;

export type FocusPlace = {
  /** The control. Once it has gone, alone or with its row: the one in its place, the next of its kind, or the one before. */
  here: () => HTMLElement | undefined;
  /** The elements around the control, the nearest first. */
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
    // Rows of one kind look different for a while, such as when one is pressed or disabled.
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

/** Gives the focus also to elements that are no control, such as the part of the screen in which one stood. */
export function focusOn(place: HTMLElement): void {
  if (place.tabIndex < 0 && !place.hasAttribute('tabindex')) {
    place.tabIndex = -1;
    place.style.outline = 'none';
    place.addEventListener('blur', () => place.removeAttribute('tabindex'), { once: true });
    // Without a role, a screen reader would read all that is in the element.
    if (!place.role && place.querySelector(CONTROLS)) place.role = 'group';
  }
  place.focus({ preventScroll: true });
}

/** Scrolls all of a control into view. By themselves, browsers are content with its edge. */
export const showWhole = (control: HTMLElement): void =>
  control.scrollIntoView({ block: 'nearest', inline: 'nearest' });

/** Gives a control the focus, and scrolls all of it into view. */
export function focusWhole(control?: HTMLElement): void {
  if (!control) return;
  control.focus();
  showWhole(control);
}
