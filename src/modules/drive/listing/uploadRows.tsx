import type { DriveNode } from '@/shared/drive';

import { DocsNote } from './DocsNote';
import { DropZone } from './DropZone';
import { type PageRow, row } from './PageRow';

const isNewText = ({ extension, linkedDocId }: DriveNode) =>
  extension?.replace(/^\./, '').toLowerCase() === 'txt' && !linkedDocId;

/** What stands under the files of My Drive. */
export const uploadRows = (
  files: DriveNode[],
  folder: string | undefined,
  hasDocs: boolean,
  onUpload?: () => void,
): PageRow[] => [
  ...(onUpload ? [row('drop zone', <DropZone label={folder} hasDocs={hasDocs} onPress={onUpload} />, 18)] : []),
  ...(hasDocs && files.some(isNewText) ? [row('docs note', <DocsNote />)] : []),
];
