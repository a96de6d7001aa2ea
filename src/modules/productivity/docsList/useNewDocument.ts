import { apiClient } from '@/api/client';
import type { FileTemplate } from '@/shared/suiteFiles';
import { useAction } from '@/ui/useAction';

import { useFileOpener } from '../useFileOpener';

/** Makes a document, empty or from a template, and opens it. */
export function useNewDocument(onMade?: () => void) {
  const openFile = useFileOpener();
  return useAction(
    async (title: string, template?: FileTemplate) => {
      const templateId = template?.id;
      const doc = await apiClient.createDoc({ title: title.trim() || 'Untitled document', templateId });
      onMade?.();
      openFile('doc', doc);
    },
    undefined,
    { alert: 'Create failed' },
  );
}
