import type { AreaWords } from './areaWords';

export const portalWords: AreaWords = {
  fields: { accessMode: 'Access', body: 'Markdown', domain: 'Custom hostname' },
  choiceFields: ['audience'],
};
