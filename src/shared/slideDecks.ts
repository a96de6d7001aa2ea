/*
 * Builds single new slides and ready-made decks as plain data, from the layouts in slideLayouts.
 * The decks for pitches, status updates and meetings spread the result of emptyPresentation and
 * put their own slides in place of its two, so its size and fonts reach them all. Slide and
 * element ids are drawn anew at each call, while the deck's own id stays 'presentation'.
 */
import { formatDate } from './basics/days';
import {
  columnsSlide,
  FONT,
  footer,
  NAVY,
  NIGHT,
  plainSlide,
  pointsSlide,
  sectionSlide,
  titleSlide,
} from './slideLayouts';
import type { Slide, SlideDeck } from './slides';

/**
 * A slide that kept the default name of blankSlide is headed "Title". Another name doubles as the
 * heading, so "Risks" gives a slide both named and headed "Risks".
 */
const bulletsSlide = (name: string) => pointsSlide(name, name === 'Slide' ? 'Title' : name);

/**
 * A Map knows just the keys set here, whereas a plain object would also answer to inherited names
 * such as "constructor" and bypass the fallback to bullets.
 */
const LAYOUTS = new Map<string, (name: string) => Slide>([
  ['blank', plainSlide],
  ['title', (name) => titleSlide(name, 'Presentation title', 'Subtitle')],
  ['section', sectionSlide],
  ['twoColumn', columnsSlide],
]);

/** A new slide. Any other layout than "blank", "title", "section" and "twoColumn" gives one with bullets. */
export const blankSlide = (name = 'Slide', layout = 'bullets') => (LAYOUTS.get(layout) ?? bulletsSlide)(name);

export function emptyPresentation(title?: string | null): SlideDeck {
  // With || an empty title falls back like null and undefined do; ?? would let '' through.
  const heading = title || 'Untitled presentation';
  // Passing undefined keeps the default talking points of pointsSlide, while 44 replaces its
  // heading size of 40.
  const agenda = pointsSlide('Content', 'Agenda', undefined, 44);
  return {
    id: 'presentation',
    title: heading,
    width: 1920,
    height: 1080,
    slides: [
      titleSlide('Title', heading, 'Click to add a subtitle'),
      { ...agenda, elements: [...agenda.elements, footer()] },
    ],
    theme: { primary: NAVY, accent: '#3b82f6', fontHeading: FONT, fontBody: FONT },
  };
}

export function buildPitchDeck(title = 'Pitch deck'): SlideDeck {
  const deck = emptyPresentation(title);
  return {
    ...deck,
    theme: { ...deck.theme, primary: NIGHT },
    slides: [
      titleSlide('Title', title, 'Company overview'),
      pointsSlide('Problem', 'The problem', ['Customer pain today', 'Cost of the status quo', 'Why now']),
      pointsSlide('Solution', 'Our solution', ['Product in one sentence', 'How it works', 'Why we win']),
      columnsSlide('Market'),
      bulletsSlide('Traction'),
      sectionSlide('Ask'),
    ],
  };
}

/**
 * The month is read from the clock when the deck is built and kept as text, so an older deck goes
 * on showing the month of its creation.
 */
export const buildStatusUpdateDeck = (title = 'Status update'): SlideDeck => ({
  ...emptyPresentation(title),
  slides: [
    titleSlide('Title', title, formatDate(new Date(), { month: 'long', year: 'numeric' }), '#14532d'),
    pointsSlide('Highlights', 'Highlights', ['Win 1', 'Win 2', 'Win 3']),
    columnsSlide('Metrics'),
    bulletsSlide('Risks'),
    bulletsSlide('Next steps'),
  ],
});

/**
 * The times add up to 40 minutes.
 */
const MEETING = ['Wins & blockers (10 min)', 'Priorities (15 min)', 'Decisions (10 min)', 'Actions (5 min)'];

export const buildTeamMeetingDeck = (title = 'Team meeting'): SlideDeck => ({
  ...emptyPresentation(title),
  slides: [
    titleSlide('Title', title, 'Weekly sync', NAVY),
    pointsSlide('Agenda', 'Agenda', MEETING),
    columnsSlide('Updates'),
    bulletsSlide('Decisions'),
    bulletsSlide('Actions'),
  ],
});
