import { expect, test } from 'vitest';

import { emptyPresentation } from '@/shared/slideDecks';

import { addSlide, changeText, deckToHtml, labelOf, normalizeDeck, notesOf, textElements, textsOf } from './deck';

test.each([null, 'a text', {}, { slides: 'none' }])('what is no deck, such as %j, opens as a new one', (stored) =>
  expect(normalizeDeck(stored, 'Plan').slides.map(({ name }) => name)).toEqual(['Title', 'Content']),
);

test('a stored deck keeps what only other programs know, and what cannot be drawn is left out', () => {
  const stored = { slides: [{ id: 'a', fade: 2, elements: 'none' }, null], master: 7 };
  expect(normalizeDeck(stored, 'Plan')).toEqual({ slides: [{ id: 'a', fade: 2, elements: [] }], master: 7 });
  expect(normalizeDeck({ slides: [] }, 'Plan').slides).toEqual([]);
});

test('what another program has stored in place of a text is neither drawn nor lost', () => {
  const slide = {
    id: 'a',
    name: { en: 'Plan' },
    notes: ['x'],
    elements: [{ id: 'b', type: 'text', text: { en: 'x' } }],
  };
  const deck = normalizeDeck({ slides: [slide] }, 'Plan');
  expect(deck.slides).toEqual([slide]);
  expect(deck.slides.map((one) => [textsOf(one), notesOf(one), labelOf(one, 0)])).toEqual([[[], '', 'Slide 1']]);
});

test('a text changes on its own slide alone, and an empty one leaves the name of the slide', () => {
  const deck = emptyPresentation('Plan');
  const [first] = deck.slides;
  const id = (first && textElements(first)[0]?.id) ?? '';
  const changed = changeText(deck, 0, id, '');
  expect(changed.slides.map(labelOf)).toEqual(['Title', 'Agenda']);
  expect(changeText(deck, 1, id, 'x')).toEqual(deck);
  expect(addSlide(changed).slides.map(labelOf)).toEqual(['Title', 'Agenda', 'Slide 3']);
});

test('a printed presentation holds every text as it was typed', () => {
  const deck = emptyPresentation('<b>Plan</b>');
  const page = deckToHtml('A & B', deck);
  expect(page).toContain('<h1>A &amp; B</h1>');
  expect(page).toContain('<h2>Slide 1</h2><p>&lt;b&gt;Plan&lt;/b&gt;</p><p>Click to add a subtitle</p>');
  expect(page).toContain('<p>• First talking point<br>• Second');
});
