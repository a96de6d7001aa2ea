import { menu } from '@/ui/dialogs/dialogs';
import { useAction } from '@/ui/loading/useAction';

import { APPS, type App, type ListedFile } from './apps';

/** The menu of a long press on a file. The list changes when the server has done it. */
export function useFileMenu(app: App, file: ListedFile, inTrash: boolean, onChanged: () => unknown) {
  const { id, title, starred } = file;
  const { star, trash, restore, remove } = APPS[app];
  const { run } = useAction(
    async (change: () => Promise<unknown>) => {
      await change();
      await onChanged();
    },
    undefined,
    { alert: 'Error' },
  );
  const choices = inTrash
    ? [
        { label: 'Restore', onPress: () => run(() => restore(id)) },
        { label: 'Delete forever', danger: true, onPress: () => run(() => remove(file.id, file)) },
      ]
    : [
        { label: starred ? 'Unstar' : 'Star', onPress: () => run(() => star(id, !starred)) },
        { label: 'Move to trash', danger: true, onPress: () => run(() => trash(id)) },
      ];
  return () => menu(choices, title);
}
