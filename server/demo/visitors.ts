import type { FormField } from '@/shared';

const field = (id: string, type: FormField['type'], label: string, about: Partial<FormField> = {}): FormField => ({
  id,
  type,
  label,
  required: false,
  help: '',
  options: [],
  ...about,
});

const LAMPS = ['Harbour pendant', 'Meadow lamp', 'Pier wall light', 'Something new'];
const [HARBOUR = '', MEADOW = '', PIER = '', NEW = ''] = LAMPS;

export const VISIT = {
  name: 'Visit the showroom',
  description: 'Twenty minutes with our lamps, and with the people who make them.',
  look: 'harbour',
  pages: [
    {
      id: 'p-visit',
      title: 'Your visit',
      fields: [
        field('lamps', 'multi', 'What would you like to see?', { required: true, options: LAMPS }),
        field('room', 'dropdown', 'Which room is it for?', {
          options: ['Kitchen', 'Living room', 'Study', 'Shop or restaurant'],
        }),
        field('trade', 'yesno', 'Are you buying for a company?'),
        field('company', 'short', 'What is it called?'),
      ],
    },
    {
      id: 'p-you',
      title: 'About you',
      fields: [
        field('name', 'short', 'Your name'),
        field('email', 'email', 'E-mail', { help: 'Only to tell you when we have time.' }),
        field('words', 'long', 'Anything that we should prepare?'),
      ],
    },
  ],
  logic: [{ id: 'r-company', fieldId: 'trade', equals: 'Yes', showFieldId: 'company' }],
};

export const EVENING = {
  name: 'Open studio evening',
  description: 'Soup, and the lamps that never made it into the catalogue.',
  look: 'lamplight',
  pages: [
    { id: 'p-first', title: 'Will you come?', fields: [field('name', 'short', 'Your name', { required: true })] },
  ],
};

export const SURVEY = {
  name: 'One year with your lamp',
  description: 'Four questions, so that the next one is better.',
  look: 'moss',
  pages: [
    {
      id: 'p-first',
      title: 'Your lamp',
      fields: [
        field('lamp', 'single', 'Which one is yours?', { options: LAMPS.slice(0, 3) }),
        field('hours', 'number', 'How many hours a day is it on?'),
        field('again', 'yesno', 'Would you buy it again?', { required: true }),
        field('why', 'long', 'Why not?'),
      ],
    },
  ],
  logic: [{ id: 'r-why', fieldId: 'again', equals: 'No', showFieldId: 'why' }],
};

export type Visitor = {
  /** How many hours ago they came. */
  ago: number;
  lamps?: string[];
  room?: string;
  company?: string;
  name?: string;
  email?: string;
  words?: string;
  /** Whether they have left the second page as it was. */
  stopped?: true;
  isMachine?: true;
  isTest?: true;
};

/** Who has answered in the last ten days: before answers became leads, and since. */
export const VISITORS: Record<'early' | 'late', Visitor[]> = {
  early: [
    { ago: 236, lamps: [HARBOUR], room: 'Kitchen', name: 'Wanda Kovač' },
    { ago: 231, lamps: [MEADOW], room: 'Study', words: 'I read until late. Is there a warmer bulb?' },
    { ago: 214, lamps: [MEADOW], room: 'Study', stopped: true },
    { ago: 210, lamps: [HARBOUR, PIER], room: 'Living room', name: 'Owen Price' },
    { ago: 190, lamps: [NEW], words: 'Surprise me.' },
    { ago: 188, words: 'Cheap lamps! http://lamps.invalid', isMachine: true },
    { ago: 167, lamps: [HARBOUR], room: 'Kitchen', name: 'Lucía Ferrer' },
    { ago: 162, lamps: [PIER], room: 'Living room' },
    { ago: 143, lamps: [MEADOW, NEW], room: 'Study', name: 'Henk de Boer' },
    { ago: 141, lamps: [HARBOUR], room: 'Kitchen', stopped: true },
    { ago: 120, lamps: [HARBOUR], room: 'Shop or restaurant', name: 'Aoife Byrne' },
    { ago: 118, lamps: [PIER], room: 'Living room', words: 'We come with a pram.' },
    { ago: 97, lamps: [MEADOW], room: 'Study', name: 'Kofi Mensah' },
    { ago: 95, lamps: [HARBOUR, MEADOW], room: 'Kitchen' },
    { ago: 92, words: 'You have won a prize', isMachine: true },
    { ago: 74, lamps: [HARBOUR], room: 'Living room', name: 'Greta Holm' },
    { ago: 71, lamps: [NEW], room: 'Study', stopped: true },
  ],
  late: [
    { ago: 52, lamps: [NEW], words: 'Do the answers arrive?', isTest: true },
    {
      ago: 50,
      lamps: [HARBOUR],
      room: 'Shop or restaurant',
      company: 'Café Mirabel',
      name: 'Mirabel Costa',
      email: 'mirabel@cafemirabel.test',
      words: 'Nine tables, and a bar of four metres.',
    },
    { ago: 47, lamps: [MEADOW], room: 'Study' },
    { ago: 28, lamps: [PIER], room: 'Living room', name: 'Ravi Anand', email: 'ravi.anand@post.test' },
    { ago: 26, lamps: [HARBOUR], room: 'Kitchen', stopped: true },
    {
      ago: 5,
      lamps: [HARBOUR, NEW],
      room: 'Shop or restaurant',
      company: 'Tidewater Books',
      name: 'Saoirse Quinn',
      email: 'saoirse@tidewaterbooks.test',
      words: 'A light that lets people find the poetry.',
    },
  ],
};
