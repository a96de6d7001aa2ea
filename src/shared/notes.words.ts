import type { AreaWords } from './areaWords';

export const notesWords: AreaWords = { fields: { body: 'Markdown' } };
