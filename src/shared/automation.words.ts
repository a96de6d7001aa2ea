import type { AreaWords } from './areaWords';
import { ACTION_CHIP_LABEL, CONDITION_WORDS } from './automation';

export const automationWords: AreaWords = {
  fields: { trigger: 'When' },
  choices: {
    item_status_changed: 'Status changed',
    overdue: 'Daily overdue pass',
    ...CONDITION_WORDS,
    ...ACTION_CHIP_LABEL,
  },
  choiceFields: ['schedule', 'toCategory'],
};
