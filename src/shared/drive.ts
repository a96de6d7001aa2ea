export const DRIVE_VIEWS = ['my', 'shared', 'recent', 'starred', 'trash'] as const;
export type DriveView = (typeof DRIVE_VIEWS)[number];

/** What somebody may do with a file or folder that they do not own. */
export const SHARE_ROLES = ['viewer', 'commenter', 'editor'] as const;
export type ShareRole = (typeof SHARE_ROLES)[number];

const GB = 1024 ** 3;

/** How many bytes an organisation may keep. */
export const DRIVE_QUOTA_BY_PLAN = { trial: 5 * GB, starter: 100 * GB, business: 1024 * GB, enterprise: null };

export type DriveNode = {
  id: string;
  /** The name. A file's ends in its extension. */
  name: string;
  kind: 'folder' | 'file';
  /** The folder, or null at the top of My Drive. */
  parentId?: string | null;
  /** The size in bytes. Folders have none. */
  size?: number;
  mime?: string;
  extension?: string;
  createdAt: string;
  updatedAt: string;
  ownerId: string;
  ownerLabel?: string;
  /** Whether the signed-in person has given it a star. */
  starred: boolean;
  trashed: boolean;
  /** Since when it has been in the trash by itself, and not only with its folder. */
  trashedAt?: string | null;
  /** Whether anybody besides the owner has access. */
  shared: boolean;
  publicLinkEnabled: boolean;
  /** The nearest folder above whose public link opens this as well. It is named to those who may open it. */
  publicFolder?: { name?: string };
  /** Whether the signed-in person may change it, and put things into it. */
  canChange?: boolean;
  /** Whether it is theirs to delete for good. */
  canDelete?: boolean;
  /** The documents that the editors have already made from this file. */
  linkedDocId?: string;
  linkedSheetId?: string;
  linkedPresentationId?: string;
};

/** A name and its ending: "lamp.jpg" is "lamp" and ".jpg". Not every name has one. */
export function splitName(name: string) {
  const [, stem = name, ending = ''] = name.match(/^(.+?)(\.[^.\s]+)?$/) ?? [];
  return { stem, ending };
}

export type DriveCrumb = {
  id: string;
  name: string;
  /** Whether strangers with a link can open what is in this folder. */
  isPublic?: boolean;
};

export type DriveListing = {
  nodes: DriveNode[];
  /** The folders from below My Drive down to the listed one. */
  breadcrumbs: DriveCrumb[];
  /** The listed folder, or null at the top of My Drive and in all other views. */
  parentId: string | null;
};

/** The used and the allowed bytes. No quota means no limit. */
export type DriveUsage = { used: number; quota: number | null };

/**
 * Somebody's access. The principal names the person, role or organisation in the server's words, and goes back
 * unchanged to end the share.
 */
export type DriveShare = { principal: string; label: string; role: ShareRole };

export type DrivePublicLink = {
  url: string;
  /** Who else has made the link, and whether they can still open the file without it. */
  madeBy?: { name: string; hasAccess: boolean };
  /** The disabled person whose link opens nothing for now. */
  restsWith?: string;
};

export type DriveVersion = { versionId: string; createdAt: string; size: number; current: boolean };
