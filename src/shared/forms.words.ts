/*
 * Gives the fields of forms their wording by key, and reuses the labels of the question types for
 * choices.
 */
import type { AreaWords } from './areaWords';
import { FIELD_LABEL } from './forms';

export const formsWords: AreaWords = {
  fields: {
    anonymous: 'Anonymous mode',
    draft: 'Questions',
    fieldId: 'When',
    help: 'Help text',
    honeypot: 'Hidden spam field',
    maxResponses: 'Response limit',
    showFieldId: 'Show',
    slug: 'Public slug',
  },
  choices: FIELD_LABEL,
};
