const CONTROLS = 'button, input, textarea, [tabindex="0"]';

/** Remembers where a control stands. Once that has gone, it gives what has come into its place, such as the next row. */
export function placeOf(control: HTMLElement): () => HTMLElement | null {
  const spot = document.createRange(); // The browser moves it with whatever comes and goes around it.
  spot.selectNode(control);
  return () => {
    if (control.isConnected) return control;
    const { childNodes } = spot.startContainer;
    const here = childNodes[spot.startOffset] ?? childNodes[spot.startOffset - 1];
    if (!(here instanceof HTMLElement)) return null;
    return here.matches(CONTROLS) ? here : here.querySelector<HTMLElement>(CONTROLS);
  };
}
