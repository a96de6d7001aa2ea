import type { AreaWords } from './areaWords';

export const projectsWords: AreaWords = { choiceFields: ['severity'] };
