/** Who says it, what they say, and what became of it. */
export type Line = [who: string, text: string, about?: About];

type About = {
  /** A file in this folder, or the text of one. */
  files?: { filename: string; contentType: string; text?: string }[];
  /** The beginning of an earlier message that this one answers. */
  answers?: string;
  reactions?: Record<string, string[]>;
  pinned?: true;
  starred?: true;
  edited?: string;
  deleted?: true;
  /** Written on the side, under the message that begins so. */
  inThread?: string;
};

export type Talk = {
  /** A channel has a name with a hash sign. Without a name, it is a conversation of these people. */
  name?: string;
  topic?: string;
  isPrivate?: true;
  /** The first one begins it. */
  people: string[];
  /** How many of the last messages the owner has not read. */
  unread?: number;
  /** Lines that followed one another, and how many hours ago the first was written. */
  said: [hoursAgo: number, ...Line[]][];
};

const DAY = 24;

const PRICES =
  'Lamp,Finish,Price\nHarbour pendant,Opal glass,340\nMeadow table lamp,Brushed brass,265\nPier wall light,Black,190\n';
const LAMP = { filename: 'meadow-lamp.jpg', contentType: 'image/jpeg' };

const CHANNELS: Talk[] = [
  {
    name: '#shop',
    topic: 'What happens at the counter and in the window',
    people: ['Nora', 'Amara', 'Jun', 'Rosa', 'Theo', 'Maya'],
    unread: 3,
    said: [
      [
        3 * DAY,
        ['Rosa', 'Opening hours for the fair week: ten to six, Sunday closed.', { pinned: true }],
        ['Amara', 'The new price sheet is in Sheets. Prices at the counter follow it from Monday.'],
      ],
      [
        2 * DAY,
        ['Rosa', 'A customer brought back a Pier wall light. The hum is HD-2, Jun Takeda has it on his bench.'],
        [
          'Jun',
          'Second dimmer fitted, silent down to 5 %.',
          { reactions: { '✅': ['Nora', 'Rosa'], '👏': ['Amara'] } },
        ],
        ['Nora', 'Lovely. Tell Helen about it before she reads it in the ticket.'],
      ],
      [
        5,
        ['Amara', 'The draft for the brass base card is done. Two sentences, no adjectives.'],
        ['Amara', 'Maya has the photograph for it.'],
        ['Rosa', 'The window is dressed. One linen shade is missing, I hold the place with a bowl.'],
      ],
    ],
  },
  {
    name: '#photo-studio',
    people: ['Theo', 'Nora', 'Maya', 'Elias'],
    said: [
      [
        2 * DAY,
        ['Theo', 'Studio 2 is ours until Friday. Please leave the warm wall as it is.'],
        ['Maya', 'First picture of the Meadow lamp, straight from the camera.', { files: [LAMP], starred: true }],
        ['Nora', 'That shadow! Cover?', { reactions: { '❤️': ['Theo', 'Maya'], '🎉': ['Elias'] } }],
        ['Theo', 'Cover.', { answers: 'That shadow' }],
      ],
      [
        20,
        ['Elias', 'Camera positions are taped on the floor. Blue is day, red is evening.'],
        ['Elias', 'And please mind the cables.'],
      ],
    ],
  },
  {
    name: '#fair',
    topic: 'Hall 4, stand 12',
    people: ['Nora', 'Amara', 'Theo', 'Rosa'],
    unread: 1,
    said: [
      [
        30,
        ['Nora', 'Mina has the same display stand in Oslo, and hers wobbles. Let us look at ours before it travels.'],
        ['Theo', 'The wobble comes from the left foot. A cork pad helps.'],
      ],
      [1.5, ['Amara', 'Stand 12 has power on both sides now. I will go there with Rosa on Thursday.']],
    ],
  },
  {
    name: '#money',
    isPrivate: true,
    people: ['Nora', 'Amara'],
    said: [[4 * DAY, ['Amara', 'Brass is up 6 %. Without the Bristol order, the quarter would be flat.']]],
  },
  {
    name: '#sketchbook',
    isPrivate: true,
    people: ['Nora'],
    said: [[6 * DAY, ['Nora', 'A lamp that folds like a heron.'], ['Nora', 'Cord as a line, not as a problem.']]],
  },
  ...(
    [
      ['#spring-catalogue', 40, 'Amara', 'Printed, packed, posted. Thank you all.'],
      ['#studio-move', 75, 'Elias', 'Last box is unpacked. It was the kettle.'],
      ['#lamp-names', 58, 'Theo', 'Meadow wins with five votes.'],
      ['#old-dimmers', 120, 'Jun', 'The last of them went to recycling today.'],
    ] as const
  ).map(
    ([name, days, who, text]): Talk => ({
      name,
      people: ['Nora', 'Theo', 'Amara', 'Jun', 'Elias'],
      said: [[days * DAY, [who, text]]],
    }),
  ),
  { name: '#lunch', people: ['Jun', 'Maya', 'Elias'], said: [[3, ['Jun', 'Soup at half past twelve.']]] },
  { name: '#bicycles', people: ['Theo', 'Rosa'], said: [[2 * DAY, ['Rosa', 'Who has the small pump?']]] },
];

const WITH_THEO: Talk['said'] = [
  [
    9 * DAY,
    ['Theo', 'Back from Porto. Quiet Rooms has a whole house for the shoot.'],
    ['Nora', 'With a stairwell?'],
    ['Theo', 'With the stairwell.'],
    ['Nora', 'Then the Harbour pendant hangs there, and nothing else.'],
    ['Theo', 'Exactly what I told Ines.'],
    ['Nora', 'How is the light?'],
    ['Theo', 'Soft until eleven, then it comes in from the side and everything has an edge.'],
    ['Nora', 'So we start early.'],
    ['Theo', 'Seven. I have asked for coffee.'],
  ],
  [
    7 * DAY,
    ['Nora', 'Did the long lens come back from repair?'],
    ['Theo', 'This morning. They also cleaned the sensor, no extra charge.'],
    ['Nora', 'Kind people.'],
    ['Theo', 'They want a lamp.'],
    ['Nora', 'Ha. They get one.'],
    ['Theo', 'Pier, black, short arm?'],
    ['Nora', 'Pier, black, short arm.'],
    ['Theo', 'I will pack it with the films.'],
  ],
  [
    5 * DAY,
    ['Theo', 'Question about the catalogue: do we show prices?'],
    ['Nora', 'On a sheet of its own. Prices age, pictures should not.'],
    ['Theo', 'Then page 14 is free.'],
    ['Nora', 'Give it to the workshop. Hands, tools, the vice.'],
    ['Theo', 'Jun does not like to be photographed.'],
    ['Nora', 'Only his hands.'],
    ['Theo', 'He says his hands are shy too.'],
    ['Nora', 'Then the vice.', { reactions: { '😂': ['Theo'] } }],
    ['Theo', 'The vice has agreed.'],
  ],
  [
    3 * DAY,
    ['Nora', 'I looked at the evening series again.'],
    ['Nora', 'Number 31 is the one.'],
    ['Theo', 'The one with the reflection?'],
    ['Nora', 'It is not a reflection, it is the moon.'],
    ['Theo', 'It is the exit sign.'],
    ['Nora', 'Oh no.'],
    ['Theo', 'I can take it out.'],
    ['Nora', 'Please leave the moon in.'],
    ['Theo', 'There is no moon, Nora.'],
    ['Nora', 'Number 30, then.'],
  ],
  [
    1.2 * DAY,
    ['Theo', 'Tomorrow: Meadow lamp, Studio 2, half past nine.'],
    ['Nora', 'Who brings the linen?'],
    ['Theo', 'Maya. Two shades, one of them ironed.'],
    ['Nora', 'And the brass cloth?'],
    ['Theo', 'In my left pocket since March.'],
    ['Nora', 'Shall we try the dark wall as well?', { edited: 'Shall we try the dark wall as well, at the end?' }],
    ['Theo', 'If there is time. The paint needs an hour between coats.'],
    ['Nora', 'Then no dark wall.'],
    ['Theo', 'Wise.', { reactions: { '👍': ['Nora'] } }],
  ],
  [
    4,
    ['Theo', 'The wall is dry, the lamp is on, and nobody is allowed to sneeze.'],
    ['Nora', 'On my way.'],
    ['Theo', 'Look what happened when the cloud went away:', { files: [LAMP], reactions: { '❤️': ['Nora'] } }],
    ['Nora', 'That is the cover of the next ten years.', { answers: 'Look what happened' }],
    ['Theo', 'I typed something rash here.', { deleted: true }],
    [
      'Nora',
      'One thing for the caption. People ask us again and again how the shade is held, and the honest answer is nicer than anything that we could invent: by one brass ring, a little friction and its own weight. No screw, no spring, nothing that wears out. Could the picture show the ring?',
    ],
    ['Theo', 'It can. Give me ten minutes and a smaller aperture.'],
  ],
];

const CONVERSATIONS: Talk[] = [
  { people: ['Nora', 'Theo'], said: WITH_THEO },
  {
    people: ['Jun', 'Nora'],
    unread: 2,
    said: [
      [2 * DAY, ['Nora', 'Could you send me the finishes for Helen?'], ['Jun', 'Tonight.']],
      [
        0.6,
        [
          'Jun',
          'Here they are, with prices.',
          { files: [{ filename: 'finishes.csv', contentType: 'text/csv', text: PRICES }] },
        ],
        ['Jun', 'The opal one costs a little more than last year.'],
      ],
    ],
  },
  {
    people: ['Amara', 'Nora'],
    said: [
      [
        26,
        ['Amara', 'Lumen Hotels called. Forty pendants, two deliveries.'],
        ['Nora', 'Forty!', { reactions: { '🎉': ['Amara'] } }],
        ['Amara', 'I told them six weeks for the second one.'],
      ],
    ],
  },
  { people: ['Maya', 'Nora'], said: [[8 * DAY, ['Maya', 'Thank you for the warm welcome. And for the lamp!']]] },
  {
    people: ['Nora', 'Elias'],
    said: [[12 * DAY, ['Nora', 'The new shelves are perfect.'], ['Elias', 'They are straight.']]],
  },
  { people: ['Nora', 'Rosa'], said: [] },
  {
    people: ['Theo', 'Nora', 'Amara', 'Jun', 'Maya'],
    said: [
      [
        3.2 * DAY,
        ['Theo', 'Friday, after the last picture: food for everybody. Where?'],
        ['Amara', 'The place with the long table.', { inThread: 'Friday' }],
        ['Maya', 'Or on the roof, if it stays dry?', { inThread: 'Friday' }],
        ['Jun', 'I bring a lamp, just in case.'],
      ],
    ],
  },
  {
    name: 'Catalogue circle',
    people: ['Nora', 'Theo', 'Maya'],
    said: [[28, ['Maya', 'Pages 2 to 9 are with the printer.'], ['Theo', 'And page 14 belongs to a vice.']]],
  },
];

export const TALKS = [...CHANNELS, ...CONVERSATIONS];
