/*
 * Builds ready presentations from short lists of texts. Each entry of SLIDES goes through deck,
 * which puts a cover in front, and the results are collected in DECKS under the same titles. This
 * happens once, when the module loads, so all importers share the same objects.
 */
import { emptyPresentation } from '@/shared';
import { textSlide, titleSlide } from '@/shared/slideLayouts';

type Slide = [notes: string, ...texts: string[]];

/** A cover with the title, and these slides. */
function deck(title: string, slides: Slide[]) {
  // The cover is the first slide, so index 0 becomes "Slide 2", and the four entries of the hotel
  // deck end at "Slide 5". Spreading first lets notes win over whatever textSlide may have set.
  const made = slides.map(([notes, ...texts], index) => ({ ...textSlide(`Slide ${index + 2}`, texts), notes }));
  return { ...emptyPresentation(title), slides: [titleSlide('Title', title, 'Wickford'), ...made] };
}

const SLIDES: Record<string, Slide[]> = {
  'For Lumen Hotels': [
    [
      'Ask who has stayed in the house in Bristol.',
      'Forty tables, forty lamps',
      'One house in Bristol\nTwo deliveries\nOne person to call',
    ],
    [
      'Dim the room before this one.',
      'Light on the table, not in the eyes',
      'The source sits above the rim\n2700 K, dimmed to a tenth',
    ],
    ['', 'What it costs', '306 per piece from ten pieces\nLonger cords at no extra cost'],
    ['Then stop talking.', 'Shall we hang one for a week?'],
  ],
  'Studio evening': [['', 'Doors open at six', 'Soup at seven\nLights off at eight']],
  'Light and shadow': [['Show the two prints.', 'Shadow draws the form', 'Light only finds it']],
};

/** The presentations of Wickford, by their titles. */
export const DECKS = Object.fromEntries(Object.entries(SLIDES).map(([title, slides]) => [title, deck(title, slides)]));
