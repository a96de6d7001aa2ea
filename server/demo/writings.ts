/**
 * Holds the Markdown bodies of a few demo documents as constants and gathers them in one record,
 * keyed by title. The longer bodies are template literals that start right after the opening
 * backtick, so their first line is text and not a blank one, and they end with a line break. None
 * of them repeats its title, which stands only as the key. A title that is no key there gives
 * undefined at run time, so renaming one breaks a lookup by the old words.
 */
const STORY = `Élodie asked for two pages about the lamp, for the catalogue of the exhibition. This is what we know.

## How it began

A harbour at four in the afternoon in December: the water is black, and every lamp has a second one below it. Theo photographed that for three winters before anybody drew a lamp.

## What it does

- It lights the table, **not the eyes**: the source sits above the rim.
- The opal glass is blown by *Piotr Zielinski*. No two are alike.
- The cord can be 20 cm longer at no extra cost.

## In figures

| | Small | Large |
| --- | --- | --- |
| Width | 28 cm | 42 cm |
| Weight | 1.4 kg | 2.6 kg |
| Light | 2700 K | 2700 K |

> “It is the first lamp in our dining room that nobody has asked us to turn down.” – Helen Marsh

## Still open

1. Which of the two photographs goes on the left page?
2. May we name the hotel?
3. Who reads it once more before Friday?
`;

/**
 * The line breaks here are part of the Markdown. In a table the dashed row has to follow the
 * header row directly, so indenting, joining or wrapping these lines changes what is rendered.
 */
const MINUTES = `**Who was there:** Nora, Theo, Amara, Maya

## What we talked about

- The fair: the stand is paid, the lamps leave on the 12th.
- Smoked glass breaks more often than opal. Amara asks Piotr why.

## Who does what

| What | Who | By when |
| --- | --- | --- |
| Boxes for the stand | Rosa | Wednesday |
| New photographs of the Pier wall light | Theo | Thursday |
| Price list without the old finishes | Amara | Friday |
`;

/**
 * Inside these literals a backtick would end the text, and a dollar sign before an opening brace
 * would start an expression. Either needs a backslash when new text is added.
 */
const BRASS = `Brass lives. It is bright on the first day and brown in the second year, and both are right.

## Once a month

1. Switch the lamp off and let it cool.
2. Wipe it with a dry, soft cloth, from the cord down.
3. That is all.

## Never

- No polish on brushed brass: it takes the grain with it.
- No water near the socket.

Fingerprints that have stayed for weeks go with a drop of lemon on a damp cloth. Wipe at once, and dry.
`;

const CATALOGUE = `Light for the rooms that people live in.

**Harbour.** Hangs low and keeps quiet.

**Meadow.** A lamp for the last ten pages.

**Pier.** Finds the door before you do.
`;

const GLASS = `Glass shows everything that is in the room, the photographer first.

1. Hang black cloth behind the camera, and wear black.
2. One large light from the side, far away. Never from the front.
3. Switch the lamp itself on at a tenth of its power.
4. Take one frame without the lamp and one with it. We put them together later.

> When a reflection will not go, move the lamp, not the light.
`;

const HOLIDAYS = `Everybody has 28 days, and the studio closes from 24 December to 2 January.

- Ask in the calendar, two weeks before.
- Before a fair, one of Theo and Maya is here.
- Days that are left in March are lost in April, so take them.
`;

/**
 * The blank line between two turns makes each a paragraph of its own. Without it, question and
 * answer would run together into one.
 */
const INTERVIEW = `**Quiet Rooms:** Why do your lamps have no names of people?

**Nora Wickford:** Because people would then ask where they live.

**Quiet Rooms:** And which one stands beside your own bed?

**Nora Wickford:** A Meadow with a dent. It fell off the table on the day when we photographed it.
`;

/** What the documents of Wickford say, in Markdown, by their titles. */
export const WRITINGS: Record<string, string> = {
  'The story of the Harbour pendant': STORY,
  'Monday meeting': MINUTES,
  'Care for brass': BRASS,
  'Words for the spring catalogue': CATALOGUE,
  'How we photograph glass': GLASS,
  Holidays: HOLIDAYS,
  'Interview with Quiet Rooms': INTERVIEW,
  'Letter about the old prices': 'Dear customers,',
};
