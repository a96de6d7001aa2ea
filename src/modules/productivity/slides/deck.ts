import { escapeHtml } from '@/shared/basics/html';
import { blankSlide, emptyPresentation } from '@/shared/slideDecks';
import type { Slide, SlideDeck, SlideElement } from '@/shared/slides';

export type TextElement = Extract<SlideElement, { type: 'text' }>;

const isRecord = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null;
const recordsIn = (list: unknown) => (Array.isArray(list) ? list.filter(isRecord) : []);

/** Whatever is stored as a deck, made safe to draw. What only other programs know of it stays as it is. */
export function normalizeDeck(stored: unknown, title: string): SlideDeck {
  if (!isRecord(stored) || !Array.isArray(stored.slides)) return emptyPresentation(title);
  const slides = recordsIn(stored.slides).map((slide) => ({ ...slide, elements: recordsIn(slide.elements) }));
  return { ...stored, slides } as unknown as SlideDeck;
}

/** A stored text, or an empty one. Anything else stays in the deck, but nobody can draw it. */
const wordsIn = (stored: unknown) => (typeof stored === 'string' ? stored : '');

export const textElements = ({ elements }: Slide) =>
  elements.filter(
    (element): element is TextElement => element.type === 'text' && typeof (element.text ?? '') === 'string',
  );

export const notesOf = ({ notes }: Slide) => wordsIn(notes);

/** The texts of a slide that are not empty. */
export const textsOf = (slide: Slide) => textElements(slide).filter(({ text }) => text);

/** What screen readers say of a slide. */
export const wordsOf = (slide: Slide) => textsOf(slide).map(({ text }) => text);

export const labelOf = (slide: Slide, index: number) =>
  textElements(slide)[0]?.text || wordsIn(slide.name) || `Slide ${index + 1}`;

export const addSlide = (deck: SlideDeck): SlideDeck => ({
  ...deck,
  slides: [...deck.slides, blankSlide(`Slide ${deck.slides.length + 1}`)],
});

/** The place of a slide by now: others may have added or removed some before it. */
export function placeOf({ slides }: SlideDeck, { at, id }: { at: number; id?: string }) {
  const isIt = (slide?: Slide) => slide !== undefined && slide.id === id;
  const place = isIt(slides[at]) ? at : slides.findIndex(isIt); // Other programs may give two slides the same id.
  return place < 0 ? Math.max(0, Math.min(at, slides.length - 1)) : place;
}

/** Puts a text into one element of the slide at this place. */
export function changeText(deck: SlideDeck, at: number, id: string, text: string): SlideDeck {
  const change = (element: SlideElement) => (element.id === id ? ({ ...element, text } as SlideElement) : element);
  const slides = deck.slides.map((slide, index) =>
    index === at ? { ...slide, elements: slide.elements.map(change) } : slide,
  );
  return { ...deck, slides };
}

const paragraph = ({ text }: TextElement) => `<p>${escapeHtml(text).replace(/\r?\n/g, '<br>')}</p>`;

/** The words of a presentation, slide by slide, to be printed. */
export const deckToHtml = (title: string, { slides }: SlideDeck) => `<!DOCTYPE html>
<html><head><meta charset="utf-8"><style>body{font-family:system-ui;padding:24px}h1{color:#1e3a5f}</style></head>
<body><h1>${escapeHtml(title)}</h1>
${slides.map((slide, index) => `<h2>Slide ${index + 1}</h2>${textsOf(slide).map(paragraph).join('')}`).join('\n')}
</body></html>`;
