/*
 * Handles files and folders over a REST client: browsing, changing, sharing, public links,
 * versions and uploads. Several changes pass along what the person had before them, through
 * `goingOnFrom`, `havingSeen` or a plain `seen` argument, so the client gets that state together
 * with the change. Uploads share one long timeout. Content functions hand back what `contentUrl`
 * makes of a path instead of fetching the file.
 */
import type { UploadFile } from '@/platform/files/pickFiles';
import type {
  DriveListing,
  DriveNode,
  DrivePublicLink,
  DriveShare,
  DriveUsage,
  DriveVersion,
  DriveView,
} from '@/shared/drive';
import type { CreatePublicLink, Share } from '@/shared/requests';

import { goingOnFrom, havingSeen } from './goesOnFrom';
import { ifSet, type RestClient, url } from './rest';

type Options = { onProgress?: (percent: number) => void };

/** Ten minutes, for large files on slow networks. */
const timeout = 600_000;

export const driveOperations = (rest: RestClient) => ({
  // The view is always sent, so `listDrive()` asks for `/drive?view=my`; folder and search join it
  // only when set.
  listDrive: (view: DriveView = 'my', parentId?: string | null, q?: string) =>
    rest.get<DriveListing>('/drive', { view, ...ifSet({ parentId, q }) }),
  driveUsage: () => rest.get<DriveUsage>('/drive/usage'),
  getDriveNode: (id: string) => rest.get<DriveNode>(url`/drive/nodes/${id}`),
  // A missing parent is sent as an explicit null: the body for `createDriveFolder('Lamps')` is
  // `{"name":"Lamps","parentId":null}`.
  createDriveFolder: (name: string, parentId: string | null = null) =>
    rest.post<DriveNode>('/drive/folders', { name, parentId }),
  // `before` is the old name, stored under the same key as the new one. The reply is empty, so the
  // caller has to update its own copy.
  renameDriveNode: (id: string, name: string, before?: string) =>
    rest.patch<void>(url`/drive/${id}/rename`, goingOnFrom({ name: before }, { name })),
  /** Moves something. `seen` says whether the person knows that strangers can open the folder. */
  moveDriveNode: (id: string, parentId: string | null, seen: { isPublic?: boolean } = {}) =>
    rest.patch<void>(url`/drive/${id}/move`, havingSeen(seen, { parentId })),
  copyDriveNode: (id: string, parentId: string | null = null) => rest.post<void>(url`/drive/${id}/copy`, { parentId }),
  starDriveNode: (id: string, starred: boolean) => rest.patch<void>(url`/drive/${id}/star`, { starred }),
  trashDriveNode: (id: string) => rest.post<void>(url`/drive/${id}/trash`),
  restoreDriveNode: (id: string) => rest.post<void>(url`/drive/${id}/restore`),
  deleteDriveNode: (id: string, seen?: object) => rest.delete<void>(url`/drive/${id}`, seen),
  // The ids take the place that `seen` has in other deletes. The object is passed even without
  // ids, and then holds an undefined list.
  emptyDriveTrash: (ids?: string[]) => rest.delete<void>('/drive/empty-trash', { ids }),
  listDriveShares: (id: string) => rest.get<DriveShare[]>(url`/drive/${id}/shares`),
  shareDriveNode: (id: string, input: Share) => rest.post<DriveShare[]>(url`/drive/${id}/shares`, input),
  unshareDriveNode: (id: string, principal: string) =>
    rest.post<DriveShare[]>(url`/drive/${id}/unshare`, { principal }),
  /** The public link, or nothing when there is none. */
  getDrivePublicLink: (id: string) => rest.get<DrivePublicLink | undefined>(url`/drive/${id}/public-link`),
  // The viewer role applies only when no input is given; an input replaces the default as a whole
  // and is not merged with it.
  createDrivePublicLink: (id: string, input: CreatePublicLink = { role: 'viewer' }) =>
    rest.post<DrivePublicLink>(url`/drive/${id}/public-link`, input),
  // Takes the link itself as what was seen, so a caller can pass on the result of
  // `getDrivePublicLink`.
  revokeDrivePublicLink: (id: string, link?: DrivePublicLink) => rest.delete<void>(url`/drive/${id}/public-link`, link),
  publicDriveList: (token: string, parentId?: string) =>
    rest.get<DriveListing>(url`/drive/public/${token}`, ifSet({ parentId })),
  listDriveVersions: (fileId: string) => rest.get<DriveVersion[]>(url`/drive/files/${fileId}/versions`),
  restoreDriveVersion: (fileId: string, versionId: string) =>
    rest.post<void>(url`/drive/files/${fileId}/versions/${versionId}/restore`),

  // The default empty options make `onProgress` optional. The parent folder goes along as a form
  // field beside the file, not in the path.
  uploadDriveFile: (file: UploadFile, parentId?: string | null, { onProgress }: Options = {}) =>
    rest.upload<DriveNode>('/drive/files', file, { fields: { parentId }, timeout, onProgress }),
  // Reports no progress, but needs the same long timeout, as a new version can be as large as a
  // first upload.
  uploadDriveVersion: (fileId: string, file: UploadFile) =>
    rest.upload<void>(url`/drive/files/${fileId}/versions`, file, { timeout }),
  driveFileContentUrl: (fileId: string) => rest.contentUrl(url`/drive/files/${fileId}/content`),
  publicDriveContentUrl: (token: string, fileId: string) =>
    rest.contentUrl(url`/drive/public/${token}/files/${fileId}/content`),
  driveVersionContentUrl: (fileId: string, versionId: string) =>
    rest.contentUrl(url`/drive/files/${fileId}/versions/${versionId}/content`),
});
