import { apiClient } from '@/api/client';
import type { DriveNode } from '@/shared/drive';
import { isDocsOpenableExtension, isSheetsOpenableExtension, isSlidesOpenableExtension } from '@/shared/suiteFiles';

import { isFolder } from './format';

/** The editors in the order in which they claim a file: first by what it has been opened as, then by its extension. */
export const EDITORS = {
  sheets: {
    label: 'Open in Sheets',
    screen: 'SheetEditor',
    linkOf: (node: DriveNode) => node.linkedSheetId,
    opens: isSheetsOpenableExtension,
    make: apiClient.sheetsFromDrive,
  },
  docs: {
    label: 'Open in Docs',
    screen: 'DocEditor',
    linkOf: (node: DriveNode) => node.linkedDocId,
    opens: isDocsOpenableExtension,
    make: apiClient.docsFromDrive,
  },
  slides: {
    label: 'Open in Slides',
    screen: 'SlideEditor',
    linkOf: (node: DriveNode) => node.linkedPresentationId,
    opens: isSlidesOpenableExtension,
    make: apiClient.slidesFromDrive,
  },
} as const;

export type EditorKind = keyof typeof EDITORS;
const KINDS = Object.keys(EDITORS) as EditorKind[];

/** The editor that a file belongs to, if any. */
export function editorKind(node: DriveNode): EditorKind | undefined {
  if (isFolder(node)) return undefined;
  return KINDS.find((kind) => EDITORS[kind].linkOf(node)) ?? KINDS.find((kind) => EDITORS[kind].opens(node.extension));
}

export const editorLabel = (kind?: EditorKind) => (kind ? EDITORS[kind].label : '');
