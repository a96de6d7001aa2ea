/*
 * Checks the texts and ids of the slides that the deck builders make, without comparing whole
 * slides. The headings are read from a slide's first element, so the layouts must keep putting the
 * heading first.
 */
import { expect, test } from 'vitest';

import { blankSlide, buildPitchDeck, emptyPresentation } from './slideDecks';
import type { Slide } from './slides';

/**
 * Gives false for a slide without elements or with a shape in front, which matches none of the
 * expected texts.
 */
const heading = ({ elements: [element] }: Slide) => element?.type === 'text' && element.text;

test.each<[Parameters<typeof blankSlide>, string]>([
  [[], 'Title'],
  [['Slide 2'], 'Slide 2'],
  [['Slide 2', 'twoColumn'], 'Two-column layout'],
  [['Slide 2', 'unheard of'], 'Slide 2'],
])('a new slide made of %j is headed %s', (wish, text) => expect(heading(blankSlide(...wish))).toBe(text));

test('a presentation without a title says so, on its first slide too', () => {
  const { title, slides } = emptyPresentation('');
  expect([title, ...slides.map(heading)]).toEqual(['Untitled presentation', 'Untitled presentation', 'Agenda']);
});

test('every slide and element has an id of its own', () => {
  const ids = buildPitchDeck().slides.flatMap(({ id, elements }) => [id, ...elements.map((element) => element.id)]);
  expect(new Set(ids).size).toBe(ids.length);
});
