import type { AreaWords } from './areaWords';
import { inCapitals } from './capitals';

export const supportWords: AreaWords = {
  fields: { published: 'On the public site' },
  choices: { on_hold: inCapitals('on_hold') },
  choiceFields: ['onEvent'],
};
