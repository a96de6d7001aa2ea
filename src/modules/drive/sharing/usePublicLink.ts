import { apiClient } from '@/api/client';
import type { DriveNode } from '@/shared/drive';
import { useLoaded } from '@/ui/useLoaded';

/** Whether anyone with a link can open a file or folder, and under which address. */
export function usePublicLink({ id, publicLinkEnabled }: DriveNode, onChanged: () => void) {
  const ask = async () => (await apiClient.getDrivePublicLink(id)) ?? null;
  const { data: link, loading, show } = useLoaded(['drive', 'link', id], ask, '');
  return {
    url: link?.url,
    isOn: link === undefined ? publicLinkEnabled : link !== null,
    loading,
    create: async () => {
      show(await apiClient.createDrivePublicLink(id));
      onChanged();
    },
    revoke: async () => {
      await apiClient.revokeDrivePublicLink(id);
      show(null);
      onChanged();
    },
  };
}
