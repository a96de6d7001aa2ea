/**
 * Holds the sales records of a lamp maker as plain data: the deals in DEALS and the leads in
 * LEADS. Nothing here runs; the types only make the compiler check the entries. Times are written
 * relative to the present, as days back or as a month offset, so the records keep their distance
 * from today instead of ageing. A deal carries its own steps and notes, and a lead can carry the
 * deal that it turned into. A step's due may be negative or 0, so test it against undefined and
 * not for truth.
 */
type Step = { type: 'call' | 'meeting' | 'task' | 'email'; title: string; due?: number; done?: true };

/**
 * Code that reads a deal has to cope with gaps in the contact: one entry has an email and a
 * company but no person, and another has nothing but a company.
 */
type DealStory = {
  title: string;
  /** The amount in whole dollars, or in whole units of the deal's own currency. */
  amount: number;
  /**
   * Left out on all deals but one, whose 6200 are euros. A sum over amount that ignores this field
   * would mix two currencies.
   */
  currency?: string;
  /**
   * A plain string, so the compiler does not catch a misspelt stage. The entries use qualified,
   * appointment, presentation, decision, contract, won and lost.
   */
  stage: string;
  /** Months from this one, and the day in it. */
  closes?: [month: number, day: number];
  person?: string;
  /**
   * Three contacts come up in two deals each, with person, email and company spelt alike. Change
   * both entries together, or one contact turns into two.
   */
  email?: string;
  company?: string;
  /**
   * LeadStory takes its owner from this union, so a name added here is allowed for leads as well.
   */
  owner: 'Nora' | 'Amara' | 'Rosa';
  /** How many days ago the deal began. */
  begun: number;
  /**
   * Counted in days back like begun, and never larger than it in the entries: a deal begun 26 days
   * ago was touched 1 day ago. A larger number would put the last touch before the start.
   */
  touched: number;
  /**
   * Set on the two lost deals and on no other. The type does not tie it to the stage, so the
   * entries have to keep the two in step.
   */
  lostReason?: string;
  steps?: Step[];
  notes?: string[];
};

/**
 * Open deals come first, then the won ones, then the lost. In closes, [0, 24] is the 24th of this
 * month and [-1, 20] the 20th of the month before. No day here is above 28, so the date exists in
 * whichever month the offset lands, February included.
 */
export const DEALS: DealStory[] = [
  {
    title: 'Forty Harbour pendants for Bristol',
    amount: 13_600,
    stage: 'contract',
    closes: [0, 24],
    person: 'Helen Marsh',
    email: 'helen.marsh@lumenhotels.test',
    company: 'Lumen Hotels',
    owner: 'Nora',
    begun: 26,
    touched: 1,
    steps: [
      { type: 'meeting', title: 'Hang the sample in room 12', due: -6, done: true },
      { type: 'call', title: 'Confirm the price per piece', due: 1 },
      { type: 'task', title: 'Ask Piotr for a second kiln', due: 5 },
    ],
    notes: [
      'The sample hangs in room 12 and nobody wants to switch it off.',
      'Two deliveries: 24 by the end of next month, 16 six weeks later. The cord must be 20 cm longer.',
    ],
  },
  {
    title: 'Library ceiling',
    amount: 8640,
    stage: 'decision',
    closes: [0, 28],
    person: 'Samuel Adeyemi',
    email: 'samuel@adeyemistone.test',
    company: 'Adeyemi & Stone',
    owner: 'Nora',
    begun: 40,
    touched: 3,
    steps: [{ type: 'email', title: 'Send the heights to Samuel and Lena', due: 0 }],
    notes: ['The long row hangs at 2.10 m, the two reading lamps at 1.45 m. The ceiling is 3.4 m.'],
  },
  {
    title: 'Desk lamps for a law office',
    amount: 3250,
    stage: 'contract',
    closes: [0, 18],
    person: 'Dana Whitlock',
    email: 'dana@whitlockfrey.test',
    company: 'Whitlock & Frey',
    owner: 'Amara',
    begun: 15,
    touched: 1,
  },
  {
    title: 'Spring window',
    amount: 6200,
    currency: 'EUR',
    stage: 'presentation',
    closes: [1, 12],
    person: 'Mina Halvorsen',
    email: 'mina@nordlys.test',
    company: 'Nordlys Interiors',
    owner: 'Amara',
    begun: 18,
    touched: 2,
    steps: [{ type: 'meeting', title: 'Lunch in Oslo', due: 3 }],
  },
  {
    title: 'Sixty table lamps for a ferry',
    amount: 15_900,
    stage: 'decision',
    closes: [1, 26],
    person: 'Ingrid Solheim',
    email: 'ingrid@fjordferries.test',
    company: 'Fjord Ferries',
    owner: 'Amara',
    begun: 21,
    touched: 5,
    notes: ['They must stay on the table in a force 9. Jun tries magnets.'],
  },
  {
    title: 'Bar and foyer of the Alder Theatre',
    amount: 9300,
    stage: 'presentation',
    closes: [1, 8],
    person: 'Tomas Reyes',
    email: 'tomas@aldertheatre.test',
    company: 'Alder Theatre',
    owner: 'Rosa',
    begun: 12,
    touched: 4,
  },
  {
    title: 'Counter lights for three shops',
    amount: 4750,
    stage: 'qualified',
    closes: [1, 20],
    email: 'orders@marlowandpike.test',
    company: 'Marlow & Pike',
    owner: 'Amara',
    begun: 33,
    touched: 12,
    steps: [{ type: 'call', title: 'Ask who decides', due: -9 }],
  },
  {
    title: 'Bedside lamps for Bath',
    amount: 7980,
    stage: 'qualified',
    closes: [2, 15],
    person: 'Helen Marsh',
    email: 'helen.marsh@lumenhotels.test',
    company: 'Lumen Hotels',
    owner: 'Nora',
    begun: 5,
    touched: 5,
  },
  {
    title: 'Reading room at the seamen’s house',
    amount: 11_900,
    stage: 'appointment',
    closes: [2, 5],
    person: 'Grace Holloway',
    email: 'grace@harbourhouse.test',
    company: 'Harbour House',
    owner: 'Rosa',
    begun: 30,
    touched: 16,
  },
  {
    title: 'Sixteen lamps for the Oslo showroom',
    amount: 5440,
    stage: 'won',
    closes: [0, 6],
    person: 'Mina Halvorsen',
    email: 'mina@nordlys.test',
    company: 'Nordlys Interiors',
    owner: 'Amara',
    begun: 44,
    touched: 2,
  },
  {
    title: 'Harbour pendants for the collection',
    amount: 1020,
    stage: 'won',
    closes: [0, 3],
    person: 'Élodie Marchand',
    email: 'elodie@everydaythings.test',
    company: 'Museum of Everyday Things',
    owner: 'Nora',
    begun: 52,
    touched: 9,
  },
  {
    title: 'Staircase on Quay Street',
    amount: 7600,
    stage: 'won',
    closes: [-1, 20],
    person: 'Samuel Adeyemi',
    email: 'samuel@adeyemistone.test',
    company: 'Adeyemi & Stone',
    owner: 'Nora',
    begun: 90,
    touched: 35,
  },
  {
    title: 'Meeting rooms for Tern Shipping',
    amount: 4100,
    stage: 'lost',
    closes: [0, 10],
    company: 'Tern Shipping',
    owner: 'Amara',
    begun: 38,
    touched: 6,
    lostReason: 'Timing: they move house next year.',
  },
  {
    title: 'Nine bakeries',
    amount: 12_400,
    stage: 'lost',
    closes: [-1, 15],
    person: 'Jonas Weber',
    email: 'jonas@weberbread.test',
    company: 'Weber Bread',
    owner: 'Rosa',
    begun: 75,
    touched: 28,
    lostReason: 'Price: they took lamps from a catalogue.',
  },
];

/**
 * Name and email are both optional, but each entry has at least one of them: one lead is known by
 * name without an email, another by email without a name.
 */
type LeadStory = {
  name?: string;
  email?: string;
  company?: string;
  source?: string;
  /**
   * Absent on four of the eight leads, the converted one among them. The union has no value for an
   * untouched lead, so leaving the field out is the way to say that no status was set.
   */
  status?: 'attempting' | 'connected' | 'qualified' | 'disqualified';
  /**
   * Missing on the newest lead alone.
   */
  owner?: DealStory['owner'];
  /** How many days ago the lead came. */
  came: number;
  note?: string;
  /** How many days ago the lead became a deal, with its name and amount. */
  converted?: [daysAgo: number, title: string, amount: number];
};

/**
 * Newest first, from 1 day back to 27. The converted lead came 16 days ago and became a deal 2
 * days ago, so the first number in converted has to stay below came. That deal is written here and
 * has no entry in DEALS.
 */
export const LEADS: LeadStory[] = [
  { name: 'Noor Haddad', email: 'noor@haddadclinic.test', company: 'Haddad Clinic', source: 'Website', came: 1 },
  {
    name: 'Felix Moreau',
    email: 'felix@aubergedulac.test',
    company: 'Auberge du Lac',
    source: 'Light fair',
    status: 'attempting',
    owner: 'Amara',
    came: 4,
    note: 'Wants to see the Pier wall light in black before he talks about numbers.',
  },
  { name: 'Yuki Sato', email: 'yuki.sato@post.test', source: 'Quiet Rooms Magazine', owner: 'Rosa', came: 6 },
  {
    name: 'Priya Raman',
    email: 'priya.raman@post.test',
    source: 'Referral',
    status: 'connected',
    owner: 'Nora',
    came: 11,
  },
  {
    name: 'Beatriz Lemos',
    email: 'beatriz@lemoshomes.test',
    company: 'Lemos Homes',
    source: 'Light fair',
    status: 'qualified',
    owner: 'Amara',
    came: 14,
    note: 'Fourteen flats, finished in autumn. Her budget is clear: 90 dollars a lamp.',
  },
  {
    name: 'Callum Reid',
    email: 'callum@larkbarn.test',
    company: 'Lark Barn',
    source: 'Website',
    owner: 'Rosa',
    came: 16,
    note: 'Weddings from May on. Two chandeliers that can be lowered for the flowers.',
    converted: [2, 'Two chandeliers for a wedding barn', 5400],
  },
  { name: 'Otto Lang', company: 'Lang Events', source: 'Website', status: 'disqualified', owner: 'Rosa', came: 22 },
  { email: 'office@northpier.test', company: 'North Pier School', source: 'Referral', owner: 'Nora', came: 27 },
];
