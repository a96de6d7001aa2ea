import { apiClient } from '@/api/client';

/** What documents, spreadsheets and presentations do not have in common. */
export const KINDS = {
  doc: {
    app: 'Docs',
    noun: 'document',
    part: 'word',
    editor: 'DocEditor',
    color: '#F5A623',
    create: apiClient.createDoc,
    restore: apiClient.restoreDoc,
  },
  sheet: {
    app: 'Sheets',
    noun: 'spreadsheet',
    part: 'sheet',
    editor: 'SheetEditor',
    color: '#04A1E8',
    create: apiClient.createSheet,
    restore: apiClient.restoreSheet,
  },
  slide: {
    app: 'Slides',
    noun: 'presentation',
    part: 'slide',
    editor: 'SlideEditor',
    color: '#7FB603',
    create: apiClient.createPresentation,
    restore: apiClient.restorePresentation,
  },
} as const;

export type SuiteFileKind = keyof typeof KINDS;
