import type { FileTemplate } from '@/shared/suiteFiles';
import { useAction } from '@/ui/loading/useAction';

import { KINDS, type SuiteFileKind } from './kinds';
import { useFileOpener } from './useFileOpener';

/** Makes a file, empty or from a template, and opens it. */
export function useNewFile(kind: SuiteFileKind, onMade?: () => void) {
  const { create, noun } = KINDS[kind];
  const openFile = useFileOpener();
  return useAction(
    async (title: string, template?: FileTemplate) => {
      const file = await create({ title: title.trim() || `Untitled ${noun}`, templateId: template?.id });
      onMade?.();
      openFile(kind, file);
    },
    undefined,
    { alert: 'Create failed' },
  );
}
