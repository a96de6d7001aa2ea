import type { SuiteFile } from './suiteFiles';

/** A piece of rich text: a paragraph, a table, or a "text" with its marks, such as "bold". */
export type RichNode = {
  type: string;
  attrs?: Record<string, unknown>;
  content?: RichNode[];
  text?: string;
  marks?: { type: string; attrs?: Record<string, unknown> }[];
};

export type RichDoc = RichNode & { type: 'doc' };

export type Document = SuiteFile & {
  /** The content, stored as it came, so it may be anything. */
  content?: unknown;
  plainText: string;
  wordCount?: number;
  charCount?: number;
  ownerId: string;
  ownerName: string;
  /** The file in Drive from which the document was made. */
  sourceDriveFileId?: string;
};

export type DocComment = {
  id: string;
  authorName: string;
  body: string;
  createdAt: string;
  resolved: boolean;
  replies: { id: string; authorName: string; body: string }[];
};
