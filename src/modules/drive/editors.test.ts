import { expect, test } from 'vitest';

import type { DriveNode } from '@/shared/drive';

import { editorKind } from './editors';

test.each<[Partial<DriveNode>, string | undefined]>([
  [{ extension: '.CSV' }, 'sheets'],
  [{ extension: 'markdown' }, 'docs'],
  [{ extension: 'odp' }, 'slides'],
  [{ extension: 'pdf' }, undefined],
  [{}, undefined],
  [{ extension: 'docx', linkedSheetId: 's' }, 'sheets'],
  [{ linkedPresentationId: 'p', linkedDocId: 'd' }, 'docs'],
  [{ kind: 'folder', linkedDocId: 'd' }, undefined],
])('%j opens in %s', (node, kind) => expect(editorKind(node as DriveNode)).toBe(kind));
