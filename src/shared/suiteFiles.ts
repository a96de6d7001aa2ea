export const FILE_PERMISSIONS = ['view', 'comment', 'edit'] as const;
export type FilePermission = (typeof FILE_PERMISSIONS)[number];

/** Somebody's access. The principal of a person is "user:" and their id. */
export type ShareEntry = { principal: string; permission: FilePermission };

/** The fields that documents, spreadsheets and presentations share. */
export type SuiteFile = {
  id: string;
  title: string;
  /** Whether the signed-in person has given it a star. */
  starred: boolean;
  myPermission: 'owner' | FilePermission;
  shares?: ShareEntry[];
  updatedAt: string;
  lastEditedByName: string;
  /** Whether the file lies in the trash, where its owner can still change it. */
  isTrashed?: boolean;
  /** When the server last heard each of the latest editors, by the editor's name, for those whose answer got lost. */
  heard?: Record<string, string>;
};

/** Whether the signed-in person may not change a file. */
export const isReadOnly = ({ myPermission }: Pick<SuiteFile, 'myPermission'>) =>
  myPermission === 'view' || myPermission === 'comment';

/** A snapshot of a file. Only those of documents count their words. */
export type FileVersion = { id: string; createdAt: string; createdByName: string; wordCount?: number };

/** A ready-made start for a new file, which also takes over its title. */
export type FileTemplate = { id: string; title: string; description: string | null; category: string };

export const DOCS_OPEN_EXTENSIONS = ['txt', 'md', 'markdown', 'docx'] as const;
export const SHEETS_OPEN_EXTENSIONS = ['csv', 'tsv', 'xlsx', 'xls'] as const;
export const SLIDES_OPEN_EXTENSIONS = ['pptx', 'ppt', 'odp'] as const;

const opens = (extensions: readonly string[]) => (extension?: string | null) =>
  extensions.includes((extension ?? '').replace(/^\./, '').toLowerCase());

/** Whether an editor opens files with an extension, written with or without its dot. */
export const isDocsOpenableExtension = opens(DOCS_OPEN_EXTENSIONS);
export const isSheetsOpenableExtension = opens(SHEETS_OPEN_EXTENSIONS);
export const isSlidesOpenableExtension = opens(SLIDES_OPEN_EXTENSIONS);
