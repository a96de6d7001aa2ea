/*
 * Holds what a lamp maker's support desk works with, as plain data: help articles, prepared
 * replies and automatic rules. The lists are typed by the request types for creating such records,
 * so an entry has the shape of a request and leaves out whatever it doesn't set.
 */
import type { CreateAutomation, CreateKbArticle, CreateMacro } from '@/shared/requests';

/**
 * Two articles leave out published, and the other three set it to true. Category and tags are
 * optional too: the article on broken glass has tags but no category. Line breaks in a body are
 * part of the text, as in the list of bulbs.
 */
export const ARTICLES: CreateKbArticle[] = [
  {
    title: 'Cleaning brass without scratches',
    body: 'A dry cotton cloth is enough for most lamps.',
    category: 'Care',
  },
  {
    title: 'What to do when glass breaks',
    body: 'Switch the lamp off and let it cool. Pick up the pieces with gloves, and write to us with a photograph of the holder.',
    tags: ['safety'],
  },
  {
    title: 'Sending a lamp back',
    body: 'You can send any lamp back within 30 days. Write to us first, and our driver brings a box and takes the lamp with him.',
    category: 'Orders',
    published: true,
  },
  {
    title: 'My light hums or flickers when I dim it',
    body: 'Most lights hum when the dimmer was made for older bulbs. Turn it up above 20 % and listen again. If it is quiet now, the dimmer is the cause: write to us, and we send one that fits.',
    category: 'Dimmers',
    published: true,
    tags: ['dimmer', 'HD-2'],
  },
  {
    title: 'Which bulb fits my lamp?',
    body: 'Harbour pendant: E27, at most 12 W.\nMeadow table lamp: E14, at most 6 W.\nPier wall light: its light is built in and lasts about 20 years.\n\nAll of them look best in warm white, 2700 K.',
    category: 'Bulbs',
    published: true,
    tags: ['bulbs'],
  },
];

/**
 * A macro need not have a text. The last one only raises the priority and adds a tag, so code that
 * applies macros must cope with a missing body. The two with a reply both set the ticket to
 * pending.
 */
export const MACROS: CreateMacro[] = [
  {
    name: 'Replacement on the way',
    body: 'Hello,\n\nI am sorry that this part did not reach you as it should. A new one leaves today and is with you in two days. You need not send anything back.\n\nKind regards\nWickford',
    setStatus: 'pending',
    addTags: ['replacement'],
  },
  {
    name: 'Ask for a photograph',
    body: 'Hello,\n\ncould you send us a photograph of the lamp and of the label under its base? Then we know which part you need.\n\nKind regards\nWickford',
    setStatus: 'pending',
  },
  { name: 'Pass on to the workshop', setPriority: 'high', addTags: ['workshop'] },
];

/**
 * The rules differ in what they leave out: the first names an event but no enabled, the second is
 * switched off and names no event. The second combines two conditions, on hold and unassigned.
 */
export const RULES: CreateAutomation[] = [
  {
    name: 'Call back when it is urgent',
    onEvent: 'create',
    conditions: { priority: 'urgent' },
    actions: { addTags: ['call back'] },
  },
  {
    name: 'Forgotten while on hold',
    enabled: false,
    conditions: { status: 'on_hold', unassigned: true },
    actions: { setStatus: 'open', setPriority: 'high' },
  },
];
