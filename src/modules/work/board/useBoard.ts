import { useState } from 'react';

import { apiClient } from '@/api/client';
import { getApiErrorMessage } from '@/api/errors';
import { goingOnFrom } from '@/api/goesOnFrom';
import type { WorkItem, WorkProject } from '@/shared/projects';
import { useLoaded } from '@/ui/loading/useLoaded';
import { useFreshVisit } from '@/ui/ways/useFreshVisit';

type Board = { project?: WorkProject; items: WorkItem[] };

/** Loads a board. A project that cannot be read by itself may still stand in the list of all. */
async function loadBoard(projectId: string): Promise<Board> {
  if (!projectId) return { items: [] };
  try {
    const [project, items] = await Promise.all([apiClient.getProject(projectId), apiClient.projectItems(projectId)]);
    return { project, items };
  } catch (first) {
    try {
      const project = (await apiClient.listProjects()).find(({ id }) => id === projectId);
      return { project, items: await apiClient.projectItems(projectId) };
    } catch (second) {
      throw new Error(getApiErrorMessage(second, getApiErrorMessage(first, 'Failed to load board')));
    }
  }
}

/** A project with its items, and the actions on them. An error stays until the board loads again. */
export function useBoard(projectId: string) {
  const [failure, setFailure] = useState<string | null>(null);
  useFreshVisit(() => setFailure(null));
  const loaded = useLoaded(['work', 'board', projectId], () => loadBoard(projectId));
  const { project, items } = loaded.data ?? {};

  const attempt = async (request: Promise<unknown>, fallback: string) => {
    setFailure(null); // Without this, a second refusal in the same words would not be read aloud.
    try {
      await request;
    } catch (reason) {
      setFailure(getApiErrorMessage(reason, fallback));
      void loaded.reload(); // A colleague may have moved the item meanwhile.
      throw reason;
    }
    await reload();
  };
  const reload = () => {
    setFailure(null);
    return loaded.reload();
  };
  return {
    loaded: { ...loaded, reload },
    project,
    items,
    error: failure ?? (loaded.data && projectId && !project ? 'Project not found' : null),
    move: ({ id, status: from }: WorkItem, status: string) =>
      attempt(apiClient.moveWorkItem(id, goingOnFrom({ status: from }, { status })), 'Move failed (WIP limit?)'),
    add: (item: { title: string; status: string }) =>
      attempt(
        apiClient.createWorkItem(projectId, { ...item, type: 'story', priority: 'medium', severity: 'none' }),
        'Create failed',
      ),
  };
}
