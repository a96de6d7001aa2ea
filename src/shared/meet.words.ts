import type { AreaWords } from './areaWords';

export const meetWords: AreaWords = { choiceFields: ['joinPolicy', 'whoCanCreate'] };
