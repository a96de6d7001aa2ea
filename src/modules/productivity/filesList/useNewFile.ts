import type { FileTemplate } from '@/shared/suiteFiles';
import { useAction } from '@/ui/useAction';

import { useFileOpener } from '../useFileOpener';
import { APPS, type App } from './apps';

/** Makes a file, empty or from a template, and opens it. */
export function useNewFile(app: App, onMade?: () => void) {
  const { kind, create } = APPS[app];
  const openFile = useFileOpener();
  return useAction(
    async (title: string, template?: FileTemplate) => {
      const file = await create({ title, templateId: template?.id });
      onMade?.();
      openFile(kind, file);
    },
    undefined,
    { alert: 'Create failed' },
  );
}
