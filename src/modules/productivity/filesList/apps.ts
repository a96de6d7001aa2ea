import Presentation from 'lucide-react-native/icons/presentation';
import Table2 from 'lucide-react-native/icons/table-2';

import { apiClient } from '@/api/client';
import type { DocCriteria } from '@/shared/requests';
import type { SuiteFile } from '@/shared/suiteFiles';

/** A spreadsheet or a presentation in its list. */
export type ListedFile = SuiteFile & {
  lastEditedBy: string;
  /** How many sheets or slides it has. */
  parts: number;
};

type Criteria = Omit<DocCriteria, 'folderId' | 'offset'>;

/** What the two lists do not have in common. */
export const APPS = {
  Sheets: {
    kind: 'sheet',
    noun: 'spreadsheet',
    /** What the lines that count call a file, and what it is made of. */
    unit: 'workbook',
    part: 'sheet',
    icon: Table2,
    color: '#7FB603',
    hint: '',
    list: async (criteria: Criteria): Promise<ListedFile[]> => {
      const { spreadsheets } = await apiClient.listSheets(criteria);
      return spreadsheets.map((file) => ({ ...file, parts: file.sheetCount }));
    },
    templates: apiClient.listSheetTemplates,
    star: apiClient.starSheet,
    trash: apiClient.trashSheet,
    restore: apiClient.restoreSheet,
    remove: apiClient.deleteSheet,
  },
  Slides: {
    kind: 'slide',
    noun: 'presentation',
    unit: 'deck',
    part: 'slide',
    icon: Presentation,
    color: '#f5a623',
    hint: 'Start a deck with the slides already laid out.',
    list: async (criteria: Criteria): Promise<ListedFile[]> => {
      const { presentations } = await apiClient.listPresentations(criteria);
      return presentations.map((file) => ({ ...file, parts: file.slideCount }));
    },
    templates: apiClient.listPresentationTemplates,
    star: apiClient.starPresentation,
    trash: apiClient.trashPresentation,
    restore: apiClient.restorePresentation,
    remove: apiClient.deletePresentation,
  },
} as const;

export type App = keyof typeof APPS;
