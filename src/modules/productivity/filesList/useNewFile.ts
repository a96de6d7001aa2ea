import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';

import type { FileTemplate } from '@/shared/suiteFiles';
import { useAction } from '@/ui/useAction';

import type { ProductivityRoutes } from '../routes';
import { APPS, type App, type ListedFile } from './apps';

/** Opens a file in its editor. */
export function useOpenFile(app: App) {
  const navigation = useNavigation<NativeStackNavigationProp<ProductivityRoutes>>();
  return ({ id, title }: Pick<ListedFile, 'id' | 'title'>) => navigation.navigate(APPS[app].editor, { id, title });
}

/** Makes a file, empty or from a template, and opens it. */
export function useNewFile(app: App, onMade?: () => void) {
  const { create } = APPS[app];
  const openFile = useOpenFile(app);
  return useAction(
    async (title: string, template?: FileTemplate) => {
      const file = await create({ title, templateId: template?.id });
      onMade?.();
      openFile(file);
    },
    undefined,
    { alert: 'Create failed' },
  );
}
