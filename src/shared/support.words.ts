/*
 * Supplies the help desk's labels for fields and choices, taking those of the triage events from
 * EVENT_WORDS.
 */
import type { AreaWords } from './areaWords';
import { inCapitals } from './basics/capitals';
import { EVENT_WORDS } from './support';

export const supportWords: AreaWords = {
  fields: { 'comments body': 'Message', 'macros body': 'Reply', onEvent: 'When', published: 'On the public site' },
  choices: {
    ...EVENT_WORDS,
    on_hold: inCapitals('on_hold'),
  },
  choiceFields: ['onEvent'],
};
