const CONTROLS = 'button, input, textarea, [tabindex="0"]';

/** Remembers where a control stands. Once that has gone, it gives the next one there: in the row after it, or before. */
export function placeOf(control: HTMLElement): () => HTMLElement | undefined {
  const spot = document.createRange(); // The browser moves it with whatever comes and goes around it.
  spot.selectNode(control);
  return () => {
    if (control.isConnected) return control;
    const { startContainer, startOffset } = spot;
    if (startContainer === document.body) return undefined; // It was in a dialogue.
    const nodes = [...startContainer.childNodes];
    return [...nodes.slice(startOffset), ...nodes.slice(0, startOffset).reverse()]
      .filter((node) => node instanceof HTMLElement)
      .map((node) => (node.matches(CONTROLS) ? node : node.querySelector<HTMLElement>(CONTROLS)))
      .find((found) => found !== null);
  };
}
