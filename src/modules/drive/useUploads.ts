import { useState } from 'react';

import { getApiErrorMessage } from '@/api/errors';
import { pickFiles } from '@/platform/pickFiles';

import { useDriveStore } from './drive.store';
import { twoAtATime } from './twoAtATime';

export type DriveUploadItem = {
  id: string;
  name: string;
  /** In per cent. */
  progress: number;
  status: 'uploading' | 'done' | 'error';
  error?: string;
};

/** How long a finished upload stays in sight. */
const STAY = 4000;

let chosen = 0;

/** What is on its way to Drive, the newest choice first. */
export function useUploads() {
  const [items, setItems] = useState<DriveUploadItem[]>([]);
  const [expanded, setExpanded] = useState(true);

  const change = (id: string, fields: Partial<DriveUploadItem>) =>
    setItems((all) => all.map((item) => (item.id === id ? { ...item, ...fields } : item)));
  const dismissDone = (id: string) => setItems((all) => all.filter((item) => item.id !== id || item.status !== 'done'));

  const onUpload = async () => {
    const { parentId, upload } = useDriveStore.getState(); // The folder stays the one where people chose the files.
    const files = await pickFiles().catch(() => []);
    const entries = files.map(({ name, type, ...file }) => ({
      id: `upload ${chosen++}`,
      file: { ...file, name: name || 'file', type: type || 'application/octet-stream' },
    }));
    if (entries.length === 0) return;
    setExpanded(true);
    setItems((all) => [
      ...entries.map(({ id, file }) => ({ id, name: file.name, progress: 0, status: 'uploading' as const })),
      ...all,
    ]);
    await twoAtATime(entries, async ({ id, file }) => {
      try {
        await upload(file, { parentId, onProgress: (progress) => change(id, { progress }) });
        change(id, { progress: 100, status: 'done' });
        setTimeout(() => dismissDone(id), STAY);
      } catch (failure) {
        change(id, { status: 'error', error: getApiErrorMessage(failure, 'Failed') });
      }
    });
  };

  return { items, expanded, onToggle: () => setExpanded(!expanded), onDismiss: () => setItems([]), onUpload };
}
