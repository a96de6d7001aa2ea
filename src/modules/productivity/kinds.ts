import { apiClient } from '@/api/client';
import { GOLD, HUES } from '@/theme/palettes';

/** The differences between documents, spreadsheets and presentations. */
export const KINDS = {
  doc: {
    app: 'Docs',
    noun: 'document',
    part: 'word',
    editor: 'DocEditor',
    color: GOLD,
    create: apiClient.createDoc,
    restore: apiClient.restoreDoc,
  },
  sheet: {
    app: 'Sheets',
    noun: 'spreadsheet',
    part: 'sheet',
    editor: 'SheetEditor',
    color: HUES.blue,
    create: apiClient.createSheet,
    restore: apiClient.restoreSheet,
  },
  slide: {
    app: 'Slides',
    noun: 'presentation',
    part: 'slide',
    editor: 'SlideEditor',
    color: HUES.green,
    create: apiClient.createPresentation,
    restore: apiClient.restorePresentation,
  },
} as const;

export type SuiteFileKind = keyof typeof KINDS;
