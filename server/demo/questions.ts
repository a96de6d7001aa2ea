import type { CreateTicket, SubmitSurvey, UpdateTicket } from '@/shared/requests';

/** What happened so many hours after a question came in, and who did it. */
export type Step = {
  after: number;
  by: string;
  reply?: string;
  note?: string;
  change?: Omit<UpdateTicket, 'assigneeId'> & { assignee?: string };
  survey?: Omit<SubmitSurvey, 'token'>;
};

export type Question = CreateTicket & { hoursAgo: number; steps?: Step[] };

/** What people asked Wickford, the first question first. */
export const QUESTIONS: Question[] = [
  {
    hoursAgo: 610,
    requesterName: 'Helen Marsh',
    requesterEmail: 'Helen.Marsh@LumenHotels.test',
    subject: 'Spare shades for the Bristol house',
    description: 'Two of the opal shades arrived with a chip. Can we have new ones before the opening?',
    channel: 'email',
    tags: ['replacement', 'glass'],
    steps: [
      { after: 3, by: 'Rosa', change: { status: 'open', assignee: 'Rosa' } },
      {
        after: 5,
        by: 'Rosa',
        reply:
          'Hello Helen,\n\nI am sorry about the chips. Two new shades leave on Thursday and reach you on Friday. Please keep the old ones, our driver takes them back.\n\nRosa',
      },
      {
        after: 70,
        by: 'Rosa',
        change: { status: 'solved' },
        survey: { score: 5, comment: 'They came a day before the opening. Thank you!' },
      },
    ],
  },
  {
    hoursAgo: 75,
    requesterName: 'Helen Marsh',
    requesterEmail: 'helen.marsh@lumenhotels.test',
    subject: 'Pier wall light hums below 20 %',
    description: 'In room 12, with the dimmer that came with it. Guests notice it at night.',
    priority: 'high',
    channel: 'email',
    tags: ['dimmer'],
    steps: [
      { after: 1, by: 'Jun', change: { status: 'open', assignee: 'Jun' } },
      {
        after: 3,
        by: 'Jun',
        reply:
          'Hello Helen,\n\nthank you for the exact figure, it helps. I have the same light on my bench and will try another dimmer. Until then, please keep it above 20 %.\n\nJun',
      },
      {
        after: 27,
        by: 'Jun',
        note: 'Three dimmers tried with the new driver: the second one is silent down to 5 %. All Pier wall lights get it from now on.',
      },
      {
        after: 28,
        by: 'Rosa',
        note: 'Lumen Hotels has 22 of them. I ask the driver whether he can bring the new dimmers with the pendants.',
      },
    ],
  },
  {
    hoursAgo: 60,
    requesterName: 'Samuel Adeyemi',
    requesterEmail: 'samuel@adeyemistone.test',
    subject: 'A longer cord for the library ceiling',
    description: 'The ceiling is 3.4 m high. Can the pendant hang a metre lower?',
    priority: 'low',
    steps: [
      {
        after: 20,
        by: 'Rosa',
        reply:
          'Hello Samuel,\n\nyes, with a cord of three metres. I have ordered it and write as soon as it is here.\n\nRosa',
        change: { status: 'on_hold', assignee: 'Rosa' },
      },
    ],
  },
  {
    hoursAgo: 31,
    requesterName: 'Mina Halvorsen',
    requesterEmail: 'mina@nordlys.test',
    subject: 'Display stand wobbles',
    description: 'The one in our window, on the left side.',
  },
  {
    hoursAgo: 28,
    requesterName: 'Maya Ferreira',
    requesterEmail: 'maya@wickford.test',
    subject: 'The lamp over the copy desk flickers',
    description: 'Only in the morning, for a minute or two.',
    steps: [
      {
        after: 2,
        by: 'Jun',
        reply: 'Morning Maya, the bulb was loose. It is quiet now.',
        change: { status: 'solved', assignee: 'Jun' },
        survey: { score: 4 },
      },
    ],
  },
  {
    hoursAgo: 26,
    requesterName: 'Élodie Marchand',
    requesterEmail: 'elodie@everydaythings.test',
    subject: 'How do we pack the Harbour pendant for its journey?',
    description: 'It goes back to you after the exhibition, and we no longer have the box.',
    channel: 'phone',
    steps: [
      {
        after: 4,
        by: 'Rosa',
        reply: 'Dear Élodie,\n\na new box is on its way. On which day may our driver come?\n\nRosa',
        change: { status: 'pending', assignee: 'Rosa' },
      },
    ],
  },
  {
    hoursAgo: 6,
    requesterName: 'Franziska Berger',
    requesterEmail: 'f.berger@post.test',
    subject: 'Which bulb fits the Meadow lamp?',
    description: 'I bought it at the fair and the box is gone.',
    priority: 'low',
    channel: 'email',
  },
  {
    hoursAgo: 1.4,
    requesterName: 'Tom Ashby',
    requesterEmail: 'tom.ashby@post.test',
    subject: 'Parcel came without the cord',
    description: 'The lamp is beautiful, but there is no cord in the box. It is a present for Saturday.',
    priority: 'high',
    channel: 'chat',
  },
  {
    hoursAgo: 0.3,
    requesterName: 'Marlow & Pike',
    requesterEmail: 'orders@marlowandpike.test',
    subject: 'A shade broke over a table of guests',
    description: 'Nobody is hurt. We have switched off all eight lamps of the same kind. Can we use them tonight?',
    priority: 'urgent',
    channel: 'phone',
  },
];
