import type { AreaWords } from './areaWords';
import { inCapitals } from './basics/capitals';

export const supportWords: AreaWords = {
  fields: { published: 'On the public site' },
  choices: { on_hold: inCapitals('on_hold') },
  choiceFields: ['onEvent'],
};
