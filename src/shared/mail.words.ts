import type { AreaWords } from './areaWords';

export const mailWords: AreaWords = {
  fields: { enabled: 'Insert on compose', html: 'Signature text' },
  choiceFields: ['folder'],
};
