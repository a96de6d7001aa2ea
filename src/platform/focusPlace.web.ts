const CONTROLS = 'button, input, textarea, [tabindex="0"]';

/** Remembers where a control stands. Once its row or card has gone, it gives the next one, or the one before. */
export function placeOf(control: HTMLElement): () => HTMLElement | undefined {
  const besides = new Map<Element, (Element | null)[]>();
  for (let at: Element = control; at.parentElement && at.parentElement !== document.body; at = at.parentElement)
    besides.set(at, [at.nextElementSibling, at.previousElementSibling]);
  return () => {
    if (control.isConnected) return control;
    let gone: Element = control;
    while (gone.parentElement) gone = gone.parentElement;
    for (const row of besides.get(gone) ?? []) {
      const isAlike = row?.isConnected && row.className === gone.className;
      const found = isAlike && (row.matches(CONTROLS) ? row : row.querySelector(CONTROLS));
      if (found) return found as HTMLElement;
    }
    return undefined;
  };
}
