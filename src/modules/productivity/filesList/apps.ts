import { apiClient } from '@/api/client';
import type { DocCriteria } from '@/shared/requests';
import type { SuiteFile } from '@/shared/suiteFiles';
import { GOLD, HUES } from '@/theme/palettes';

import { KIND_ICONS } from '../kindIcons';
import { KINDS } from '../kinds';

/** A spreadsheet or a presentation in its list. */
export type ListedFile = SuiteFile & {
  lastEditedBy: string;
  /** How many sheets or slides the file has. */
  parts: number;
};

/** The first files, and how many there are on the server. */
type Answer = { files: ListedFile[]; total: number };

type Criteria = Omit<DocCriteria, 'folderId' | 'offset'>;

/** The differences between the two lists. */
export const APPS = {
  Sheets: {
    ...KINDS.sheet,
    kind: 'sheet',
    /** What counting lines call a file. */
    unit: 'workbook',
    icon: KIND_ICONS.sheet,
    /** The colour of the list. Where all kinds stand together, files have others. */
    color: HUES.green,
    hint: '',
    list: async (criteria: Criteria): Promise<Answer> => {
      const { spreadsheets, total } = await apiClient.listSheets(criteria);
      return { total, files: spreadsheets.map((file) => ({ ...file, parts: file.sheetCount })) };
    },
    templates: apiClient.listSheetTemplates,
    star: apiClient.starSheet,
    trash: apiClient.trashSheet,
    remove: apiClient.deleteSheet,
  },
  Slides: {
    ...KINDS.slide,
    kind: 'slide',
    unit: 'deck',
    icon: KIND_ICONS.slide,
    color: GOLD,
    hint: 'Start a deck with the slides already laid out.',
    list: async (criteria: Criteria): Promise<Answer> => {
      const { presentations, total } = await apiClient.listPresentations(criteria);
      return { total, files: presentations.map((file) => ({ ...file, parts: file.slideCount })) };
    },
    templates: apiClient.listPresentationTemplates,
    star: apiClient.starPresentation,
    trash: apiClient.trashPresentation,
    remove: apiClient.deletePresentation,
  },
} as const;

export type App = keyof typeof APPS;
