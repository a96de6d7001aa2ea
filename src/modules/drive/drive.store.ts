import { apiClient } from '@/api/client';
import { ifThere } from '@/api/errors';
import type { UploadFile } from '@/platform/files/pickFiles';
import { createPersonalStore } from '@/session/person';
import { changeIn } from '@/shared/basics/lists';
import type { DriveCrumb, DriveNode, DriveUsage, DriveView } from '@/shared/drive';
import { askNewest } from '@/ui/loading/askNewest';
import { attemptWith } from '@/ui/loading/attemptWith';
import { latestOnly } from '@/ui/loading/latestOnly';

type DriveStore = {
  /** The place that the store holds: a view and, in My Drive, a folder. */
  view: DriveView;
  parentId: string | null;
  breadcrumbs: DriveCrumb[];
  nodes: DriveNode[];
  /** Whether the server has said what this place holds. */
  known: boolean;
  /** Whether the listing holds what a search has found. */
  found: boolean;
  usage: DriveUsage | null;
  loading: boolean;
  refreshing: boolean;
  error: string | null;
  query: string;
  /** Goes to a place. The screen that shows it loads it. */
  locate: (view: DriveView, folderId: string | null) => void;
  setQuery: (query: string) => void;
  clearError: () => void;
  load: (options?: { silent?: boolean }) => Promise<void>;
  loadUsage: () => Promise<void>;
  refresh: () => Promise<void>;
  createFolder: (name: string) => Promise<DriveNode>;
  upload: (file: UploadFile, options?: UploadOptions) => Promise<DriveNode>;
  rename: (id: string, name: string, before?: string) => Promise<void>;
  /** Moves something to a folder, as the person has seen it on the way there, or to the top without one. */
  move: (id: string, folder?: DriveCrumb) => Promise<void>;
  /** Sets or removes a star, and gives whether the server has taken it. */
  star: (id: string, starred: boolean) => Promise<boolean>;
  trash: (id: string) => Promise<void>;
  restore: (id: string) => Promise<void>;
  remove: (node: DriveNode) => Promise<void>;
  emptyTrash: (nodes: DriveNode[]) => Promise<void>;
};

const FOLDER_GONE = 'The folder for this upload is no longer there. Choose another one.';

/** Names what an upload has not found. "This file", in the server's words, would be taken for the one that is sent. */
function sayWhatIsGone(failure: unknown): never {
  ifThere(failure);
  throw new Error(FOLDER_GONE);
}

/** Refuses an upload into a folder that is closed or thrown away, before a large file goes up. */
async function checkFolder(id: string | null) {
  const folder = id ? await apiClient.getDriveNode(id) : null;
  if (folder?.trashed) throw new Error(FOLDER_GONE);
  if (folder?.canChange === false) throw new Error(`You can open “${folder.name}”, but not change it.`);
}

type UploadOptions = {
  /** The folder that was open when the file was chosen. */
  parentId?: string | null;
  onProgress?: (percent: number) => void;
};

const FLAT_VIEWS: readonly string[] = ['shared', 'recent', 'starred', 'trash'] satisfies DriveView[];

/** The view that an entry of the drawer stands for. */
export const driveViewFromPath = (path = ''): DriveView => (FLAT_VIEWS.includes(path) ? (path as DriveView) : 'my');

const startLoad = latestOnly();

export const useDriveStore = createPersonalStore<DriveStore>((set, get) => {
  const reload = () => void get().load({ silent: true });
  const change = (id: string, fields: Partial<DriveNode>) =>
    set(({ nodes }) => ({ nodes: changeIn(nodes, id, fields) }));
  const drop = (id: string) => set(({ nodes }) => ({ nodes: nodes.filter((node) => node.id !== id) }));

  const sayWhatStays = async (emptied: DriveNode[]) => {
    await get().load({ silent: true });
    const { view, nodes } = get();
    const stays = view === 'trash' && nodes.some(({ id }) => emptied.some((node) => node.id === id));
    if (stays) set({ error: 'What belongs to others, or holds such things, stays in the trash.' });
  };

  const attempt = attemptWith((error) => set({ error }), reload);

  return {
    view: 'my',
    parentId: null,
    breadcrumbs: [],
    nodes: [],
    known: false,
    found: false,
    usage: null,
    loading: false,
    refreshing: false,
    error: null,
    query: '',

    locate: (view, folderId) => {
      const parentId = view === 'my' ? folderId : null;
      if (get().view === view && get().parentId === parentId) return;
      startLoad(); // An answer that is still on its way belongs to the place before.
      const nothing = { nodes: [], breadcrumbs: [], known: false, found: false, error: null, query: '' };
      set({ ...nothing, view, parentId, loading: true, refreshing: false });
    },

    setQuery: (query) => set({ query }),
    clearError: () => set({ error: null }),

    load: async ({ silent = false } = {}) => {
      const { view, parentId } = get();
      const q = get().query.trim();
      const isNewest = startLoad();
      if (!silent) set({ loading: true, error: null });
      try {
        const ask = () => apiClient.listDrive(view, parentId, q);
        const request = askNewest(() => get().nodes, ask, isNewest);
        const listing = await attempt(request, 'Could not load Drive.', isNewest);
        if (isNewest()) set({ ...listing, known: true, found: q !== '' });
      } catch {
        // The page says why the load has failed.
      }
      if (isNewest()) set({ loading: false, refreshing: false });
    },

    loadUsage: async () => {
      const usage = await apiClient.driveUsage().catch(() => get().usage);
      set({ usage });
    },

    refresh: async () => {
      set({ refreshing: true });
      await Promise.all([get().load({ silent: true }), get().loadUsage()]);
    },

    createFolder: async (name) => {
      const creating = apiClient.createDriveFolder(name.trim(), get().parentId);
      const folder = await attempt(creating, 'Could not create folder.');
      reload();
      return folder;
    },

    upload: async (file, { parentId = get().parentId, onProgress } = {}) => {
      set({ error: null });
      const sending = checkFolder(parentId).then(() => apiClient.uploadDriveFile(file, parentId, { onProgress }));
      const node = await attempt(sending.catch(sayWhatIsGone), 'Upload failed.');
      reload();
      void get().loadUsage();
      return node;
    },

    rename: async (id, name, before) => {
      await attempt(apiClient.renameDriveNode(id, name, before), 'Rename failed.');
      change(id, { name });
      reload();
    },

    move: async (id, folder) => {
      const seen = { isPublic: folder?.isPublic ?? false };
      await attempt(apiClient.moveDriveNode(id, folder?.id ?? null, seen), 'Move failed.');
      drop(id);
      reload();
    },

    star: async (id, starred) => {
      change(id, { starred });
      try {
        await apiClient.starDriveNode(id, starred);
        const isStarred = get().nodes.some((node) => node.id === id && node.starred); // A second tap may have set it again.
        if (get().view === 'starred' && !isStarred) drop(id);
        return true;
      } catch {
        change(id, { starred: !starred });
        reload(); // The star may have arrived, and only its answer was lost.
        return false;
      }
    },

    trash: async (id) => {
      await attempt(apiClient.trashDriveNode(id), 'Could not move to trash.');
      // A file that was just restored can go back from its details, which are still open over the trash.
      if (get().view === 'trash') reload();
      else drop(id);
      void get().loadUsage();
    },

    restore: async (id) => {
      await attempt(apiClient.restoreDriveNode(id), 'Could not restore.');
      drop(id);
    },

    remove: async (node) => {
      await attempt(apiClient.deleteDriveNode(node.id, node), 'Could not delete permanently.');
      drop(node.id);
      void get().loadUsage();
    },

    emptyTrash: async (nodes) => {
      await attempt(apiClient.emptyDriveTrash(nodes.map(({ id }) => id)), 'Could not empty trash.');
      set({ nodes: [] });
      void sayWhatStays(nodes);
      void get().loadUsage();
    },
  };
});
