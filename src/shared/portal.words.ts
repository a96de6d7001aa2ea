import type { AreaWords } from './areaWords';

export const portalWords: AreaWords = {
  fields: {
    accessMode: 'Access',
    body: 'Markdown',
    'changelog body': 'Notes',
    document: 'OpenAPI JSON',
    domain: 'Custom hostname',
    endpointCount: 'Endpoints',
    guideCount: 'Guides',
    replaced: 'Replaced pages',
    'reviews body': 'Comment',
  },
  choiceFields: ['audience'],
};
