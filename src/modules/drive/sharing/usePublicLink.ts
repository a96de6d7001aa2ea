import { apiClient } from '@/api/client';
import type { DriveNode, DrivePublicLink } from '@/shared/drive';
import { useLoaded } from '@/ui/loading/useLoaded';

/** The sentence that says whose link it is, where it is somebody else's. */
const makerOf = ({ name, hasAccess }: NonNullable<DrivePublicLink['madeBy']>) =>
  `Made by ${name}${hasAccess ? '' : ', whose access has ended'}`;

/** The sentence on a link to the folder above, which opens this, too. */
const throughFolder = ({ name }: NonNullable<DriveNode['publicFolder']>) =>
  `the link to ${name ? `“${name}”` : 'a folder above'} opens it, too`;

/** Whether anyone with a link can open a file or folder, and under which address. */
export function usePublicLink(node: DriveNode, onChanged: () => void) {
  const { id, publicLinkEnabled, publicFolder } = node;
  const ask = async () => (await apiClient.getDrivePublicLink(id)) ?? null;
  const { data: link, loading, show } = useLoaded(['drive', 'link', id], ask, '');
  return {
    url: link?.url,
    maker: link?.madeBy && makerOf(link.madeBy),
    isOn: link === undefined ? publicLinkEnabled : link !== null,
    rest: link?.restsWith && `it opens nothing while ${link.restsWith} is disabled`,
    folder: publicFolder && throughFolder(publicFolder),
    loading,
    create: async () => {
      show(await apiClient.createDrivePublicLink(id));
      onChanged();
    },
    revoke: async () => {
      await apiClient.revokeDrivePublicLink(id, link ?? undefined);
      show(null);
      onChanged();
    },
  };
}
