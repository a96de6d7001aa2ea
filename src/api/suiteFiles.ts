import type { DocCriteria } from '@/shared/requests';

import { ifSet } from './rest';

/** The query that lists documents, spreadsheets or presentations. Null as a folder asks for the files outside all folders. */
export const fileQuery = ({ q, folderId, ownedByMe, sharedWithMe, starred, trashed, limit, offset }: DocCriteria) => ({
  ...ifSet({ q }),
  folderId,
  ...ifSet({ ownedByMe, sharedWithMe, starred }),
  trashed,
  ...ifSet({ limit, offset }),
});
