/*
 * Zod schemas for what clients send about documents, spreadsheets and presentations, including
 * their templates, shares and comments. The three kinds build on common objects and add their
 * content as `content`, `workbook` or `deck`. Types made with z.input describe a request before
 * parsing, when fields with a default may still be missing; z.output describes the parsed values.
 */
import { z } from 'zod';

import { anyValue, dateTime, page, queryBoolean, text, trimmed, withContent } from './fields.rules';
import { FILE_PERMISSIONS } from './suiteFiles';

// Documents, spreadsheets and presentations differ in the name of their content, which is stored as it comes.

const newFile = z.object({
  title: trimmed(1, 200, 'Title is required'),
  folderId: text(1).nullish(),
  templateId: text(1).nullish(),
  sourceDriveFileId: text(1).nullish(),
});

/**
 * The registration belongs to one schema object, and `extend` returns a new one, so `register` has
 * to come last. It returns the schema itself, which can therefore be exported directly.
 */
export const createDocumentSchema = newFile.extend({ content: anyValue() }).register(withContent);
export type CreateDocument = z.input<typeof createDocumentSchema>;

export const createSpreadsheetSchema = newFile.extend({ workbook: anyValue() }).register(withContent);
export type CreateSpreadsheet = z.input<typeof createSpreadsheetSchema>;

export const createPresentationSchema = newFile.extend({ deck: anyValue() }).register(withContent);
export type CreatePresentation = z.input<typeof createPresentationSchema>;

/**
 * There are no defaults, so a field left out stays out of the result. A folderId of null passes
 * and differs from a missing one, which lets the receiver tell "no folder" from "not mentioned".
 * The title can be left out, but not be null.
 */
const fileChange = z.object({
  title: trimmed(1, 200).optional(),
  folderId: text(1).nullish(),
  /** When the state was saved on which the new content is based (optimistic locking). */
  basedOn: dateTime().optional(),
  /** The open editor that writes the content. Two windows of one browser share a session, but not the editor. */
  editor: text(1, 100).optional(),
});

export const updateDocumentSchema = fileChange.extend({ content: anyValue() }).register(withContent);
export type UpdateDocument = z.input<typeof updateDocumentSchema>;

export const updateSpreadsheetSchema = fileChange.extend({ workbook: anyValue() }).register(withContent);
export type UpdateSpreadsheet = z.input<typeof updateSpreadsheetSchema>;

export const updatePresentationSchema = fileChange.extend({ deck: anyValue() }).register(withContent);
export type UpdatePresentation = z.input<typeof updatePresentationSchema>;

/**
 * Each call makes a schema object of its own. The shape is the same for all three, so one type
 * serves them.
 */
const fromDrive = () => z.object({ driveFileId: text(1), forceNew: z.boolean().optional() });
export const fromDriveSchema = fromDrive();
export const sheetFromDriveSchema = fromDrive();
export const slideFromDriveSchema = fromDrive();
export type FromDrive = z.input<typeof fromDriveSchema>;

/**
 * The choices are view, comment and edit. "owner" is not among them, so a share cannot hand over
 * ownership.
 */
const share = () => z.object({ principal: text(1, 100), permission: z.enum(FILE_PERMISSIONS) });
export const docShareSchema = share();
export const sheetShareSchema = share();
export const slideShareSchema = share();
export type DocShare = z.input<typeof docShareSchema>;

/**
 * Query values arrive as text and leave with their real types: "false" becomes false and "100"
 * becomes 100. A missing folderId skips the transform and stays missing, so it remains distinct
 * from the null that '' turns into.
 */
const query = () =>
  z.object({
    q: text(0, 200).optional(),
    /** The folder. A query has no null, so an empty id asks for the files outside all folders. */
    folderId: text()
      .transform((id) => id || null)
      .nullish(),
    ownedByMe: queryBoolean,
    sharedWithMe: queryBoolean,
    starred: queryBoolean,
    trashed: queryBoolean,
    ...page(200),
  });
export const docQuerySchema = query();
export const sheetQuerySchema = query();
export const slideQuerySchema = query();
/**
 * This is the output type because the criteria are used after parsing, with folderId as a string
 * or null and the flags as booleans.
 */
export type DocCriteria = z.output<typeof docQuerySchema>;

/**
 * The default category stands in for a missing one alone; an empty text is within the limits and
 * stays empty.
 */
const newTemplate = z.object({
  title: trimmed(1, 200),
  description: text(0, 500).nullish(),
  category: text(0, 50).default('General'),
});

export const createTemplateSchema = newTemplate.extend({ content: anyValue() }).register(withContent);
export type CreateTemplate = z.input<typeof createTemplateSchema>;

export const createSheetTemplateSchema = newTemplate.extend({ workbook: anyValue() }).register(withContent);
export type CreateSheetTemplate = z.input<typeof createSheetTemplateSchema>;

export const createSlideTemplateSchema = newTemplate.extend({ deck: anyValue() }).register(withContent);

/**
 * Blanks are cut before the length is checked, so a body of blanks is refused.
 */
export const createDocCommentSchema = z.object({ anchor: anyValue(), body: trimmed(1, 2000) });
export type CreateDocComment = z.input<typeof createDocCommentSchema>;

export const replyDocCommentSchema = z.object({ body: trimmed(1, 2000) });
