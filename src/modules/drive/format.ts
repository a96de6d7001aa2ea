import { formatBytes } from '@/shared/basics/bytes';
import { countLabel } from '@/shared/basics/countLabel';
import { daysBetween, formatDate } from '@/shared/basics/days';
import { type DriveCrumb, type DriveNode, type DriveUsage, type DriveView, splitName } from '@/shared/drive';

export const formatBytesLong = (bytes?: number | null) =>
  formatBytes(bytes).replace(/ B$/, bytes === 1 ? ' byte' : ' bytes');

const TITLES: Record<DriveView, string> = {
  my: 'My Drive',
  shared: 'Shared with me',
  recent: 'Recent',
  starred: 'Starred',
  trash: 'Trash',
};
export const driveViewTitle = (view: DriveView) => TITLES[view] ?? 'Drive';

/** Whether a person may change a file. An unknown right counts as one: the server decides. */
export const mayChange = (node?: Pick<DriveNode, 'canChange'> | null) => node?.canChange !== false;

export const isFolder = ({ kind }: Pick<DriveNode, 'kind'>) => kind === 'folder';

const names = new Intl.Collator(undefined, { sensitivity: 'base' });
export const compareDriveName = (a: DriveNode, b: DriveNode) => names.compare(a.name, b.name);

export function ownerName({ ownerId, ownerLabel }: DriveNode, userId?: string) {
  return userId && ownerId === userId ? 'You' : ownerLabel?.trim() || 'Someone';
}

const extensionOf = ({ extension = '' }: DriveNode) => extension.replace(/^\./, '');

export const extBadge = (node: DriveNode) => extensionOf(node).trim().slice(0, 4).toUpperCase() || 'FILE';

const KINDS = new Map(
  Object.entries({
    txt: 'Plain text',
    md: 'Markdown',
    markdown: 'Markdown',
    docx: 'Word document',
    pdf: 'PDF',
    csv: 'Spreadsheet',
    xlsx: 'Spreadsheet',
    xls: 'Spreadsheet',
    pptx: 'Presentation',
    ppt: 'Presentation',
  }),
);

const ICONS: [hint: string, mime: RegExp, extensions: string[]][] = [
  ['image', /^image\//, ['png', 'jpg', 'jpeg', 'gif', 'webp']],
  ['video', /^video\//, ['mp4', 'mov', 'webm']],
  ['pdf', /pdf/, ['pdf']],
  ['archive', /zip/, ['zip', 'rar', '7z']],
];

/** Which icon suits a file or folder. */
export function fileIconHint(node: DriveNode) {
  if (isFolder(node)) return 'folder';
  const [type, ending] = [node.mime?.toLowerCase() ?? '', node.extension?.toLowerCase() ?? ''];
  return ICONS.find(([, mime, extensions]) => mime.test(type) || extensions.includes(ending))?.[0] ?? 'file';
}

/** What a person calls this kind of file. Its extension tells more than the editor that has opened it. */
export function driveKindLabel(node: DriveNode) {
  const { mime = '', linkedSheetId, linkedPresentationId, linkedDocId } = node;
  if (isFolder(node)) return 'Folder';
  const kind = KINDS.get(extensionOf(node).toLowerCase());
  if (kind) return kind;
  if (mime.startsWith('image/')) return 'Image';
  if (mime.startsWith('video/')) return 'Video';
  if (linkedSheetId) return 'Spreadsheet';
  if (linkedPresentationId) return 'Presentation';
  return linkedDocId ? 'Document' : 'File';
}

const shortDay = (date: Date) => formatDate(date, { day: 'numeric', month: 'short' });
const fullDay = (date: Date) => formatDate(date, { day: 'numeric', month: 'short', year: 'numeric' });
const weekday = (date: Date) => formatDate(date, { weekday: 'long', day: 'numeric', month: 'long' });

/** How long ago something was, within a sentence: "Edited 3 days ago". */
export function shortWhen(instant?: string, now = new Date()) {
  const date = new Date(instant ?? '');
  const days = daysBetween(date, now);
  if (days <= 0) return 'today';
  if (days === 1) return 'yesterday';
  return days < 7 ? `${days} days ago` : shortDay(date);
}

const NEAR: Record<string, string> = { today: 'Today', yesterday: 'Yesterday' };

export function longWhen(instant?: string, now = new Date()) {
  const date = new Date(instant ?? '');
  return [NEAR[shortWhen(instant, now)], fullDay(date)].filter(Boolean).join(', ');
}

/** The heading over the files of a day. */
export function dayHeading(instant?: string, now = new Date()) {
  const date = new Date(instant ?? '');
  if (Number.isNaN(date.getTime())) return { title: 'Earlier', aside: '' };
  const near = NEAR[shortWhen(instant, now)];
  return { title: near ?? weekday(date), aside: near === 'Today' ? weekday(date) : '' };
}

const count = (nodes: DriveNode[]) => {
  const folders = nodes.filter(isFolder).length;
  const files = nodes.length - folders;
  return { folders: folders > 0 && countLabel(folders, 'folder'), files: files > 0 && countLabel(files, 'file') };
};

const facts = (...known: (string | false | undefined)[]) => known.filter(Boolean).join(' · ');

/** What lies at the top of My Drive, once that is known. */
export function myDriveFacts(nodes?: DriveNode[]) {
  const { folders, files } = count(nodes ?? []);
  const held = nodes && `${facts(folders, files) || 'Nothing here yet'}. `;
  return `${held ?? ''}Every upload is virus-scanned before it is stored.`;
}

/** What a folder holds, and whether others see it, as far as that is known. */
export function folderFacts(nodes?: DriveNode[], shared?: boolean) {
  const { folders, files } = count(nodes ?? []);
  const size = formatBytes(nodes?.reduce((sum, node) => sum + (node.size ?? 0), 0));
  return facts(
    files || (nodes && !folders && '0 files'),
    folders,
    files && size,
    shared !== undefined && (shared ? 'shared' : 'only you have access'),
  );
}

/** How much of the storage is in use: a share of a bar in per cent, and a caption. */
export function storageUse({ used, quota }: DriveUsage) {
  const ratio = quota ? used / quota : 0;
  const filled = quota ? Math.min(100, 100 * ratio) : 4;
  const taken = `${formatBytes(used)} used`;
  const free = () => (ratio > 0.85 ? 'almost full' : `${formatBytes(Math.max(0, (quota ?? 0) - used))} free`);
  return {
    percent: used > 0 ? Math.max(2, filled) : 0,
    caption: quota === null ? taken : `${taken} · ${ratio < 0.05 ? 'almost all free' : free()}`,
  };
}

/**
 * The name of a downloaded version, such as "report.2025-03-31-14-05-09.pdf": versions of one file lie beside each
 * other, and open like it.
 */
export function versionFileName(name: string, createdAt: string) {
  const { stem, ending } = splitName(name);
  return `${stem}.${new Date(createdAt).toISOString().slice(0, 19).replace(/[T:]/g, '-')}${ending}`;
}

/** Whether it lies at the top of the person's own Drive, and was not shared by itself. */
export const isAtTop = ({ parentId, canDelete }: DriveNode) => !parentId && canDelete !== false;

/** Where a file lies, as far as the open view shows it. A search finds those of colleagues as well. */
export function locationOf(node: DriveNode, view: DriveView, crumbs: DriveCrumb[]) {
  const { parentId, trashed, canDelete } = node;
  const isRestored = view === 'trash' && !trashed;
  if (view !== 'my' && !isRestored) return driveViewTitle(view);
  const isHere = Boolean(parentId) && parentId === crumbs.at(-1)?.id;
  if (!isHere && canDelete === false) return driveViewTitle('shared');
  return ['My Drive', ...(isHere ? crumbs.map(({ name }) => name) : [])].join(' › ');
}
