/** Where keys can stand. What has no role only takes taps. */
export const CONTROLS = ':is(button, input, textarea, [role][tabindex="0"])';

export type Place = {
  /** The control. Once its row or card has gone: the next one, or the one before. */
  here: () => HTMLElement | undefined;
  /** What it stood in, the nearest first. */
  around: HTMLElement[];
};

/** Remembers where a control stands. */
export function placeOf(control: HTMLElement): Place {
  const besides = new Map<HTMLElement, (Element | null)[]>();
  for (let at = control; at.parentElement && at.parentElement !== document.body; at = at.parentElement)
    besides.set(at, [at.nextElementSibling, at.previousElementSibling]);
  const here = () => {
    if (control.isConnected) return control;
    let gone = control;
    while (gone.parentElement) gone = gone.parentElement;
    for (const row of besides.get(gone) ?? []) {
      const isAlike = row?.isConnected && row.className === gone.className;
      const found = isAlike && (row.matches(CONTROLS) ? row : row.querySelector(CONTROLS));
      if (found) return found as HTMLElement;
    }
    return undefined;
  };
  return { here, around: [...besides.keys()].slice(1) };
}

/** Also to what is no control, such as the part of the screen in which one stood. */
export function focusOn(place: HTMLElement): void {
  if (place.tabIndex < 0 && !place.hasAttribute('tabindex')) {
    place.tabIndex = -1;
    place.style.outline = 'none';
    place.addEventListener('blur', () => place.removeAttribute('tabindex'), { once: true });
  }
  place.focus({ preventScroll: true });
}
