export const FILE_PERMISSIONS = ['view', 'comment', 'edit'] as const;
export type FilePermission = (typeof FILE_PERMISSIONS)[number];

/** The principal of a person is "user:" and their id. */
export type ShareEntry = { principal: string; permission: FilePermission };

/** What documents, spreadsheets and presentations have in common. */
export type SuiteFile = {
  id: string;
  title: string;
  /** By the signed-in person. */
  starred: boolean;
  myPermission: 'owner' | FilePermission;
  shares?: ShareEntry[];
  updatedAt: string;
  lastEditedByName: string;
  /** It lies in the trash, where its owner can still change it. */
  isTrashed?: boolean;
  /** When each of the latest editors has written its content last, by the editor's name. An answer may have got lost. */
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
