import { ofWish } from '@/api/goesOnFrom';
import type { FileTemplate } from '@/shared/suiteFiles';
import { useAction } from '@/ui/loading/useAction';

import { KINDS, type SuiteFileKind } from './kinds';
import { useFileOpener } from './useFileOpener';

/** Makes a file, empty or from a template, and opens it. The wish is that of a typed title. */
export function useNewFile(kind: SuiteFileKind, onMade?: () => void, wish?: string) {
  const { create, noun } = KINDS[kind];
  const openFile = useFileOpener();
  return useAction(
    async (title: string, template?: FileTemplate) => {
      const about = { title: title.trim() || `Untitled ${noun}`, templateId: template?.id };
      const file = await create(ofWish(wish, about));
      onMade?.();
      openFile(kind, file);
    },
    undefined,
    { alert: 'Create failed' },
  );
}
