/*
 * Gives the document calls over a REST client: listing, editing, sharing, versions, comments and
 * templates. Listing builds its query with the `fileQuery` helper, and the other calls address one
 * document or a fixed path.
 */
import type { DocComment, Document } from '@/shared/docs';
import type {
  CreateDocComment,
  CreateDocument,
  CreateTemplate,
  DocCriteria,
  DocShare,
  FromDrive,
  UpdateDocument,
} from '@/shared/requests';
import type { FileTemplate, FileVersion } from '@/shared/suiteFiles';

import { type RestClient, url } from './rest';
import { fileQuery } from './suiteFiles';

export const docOperations = (rest: RestClient) => ({
  // False and null are not treated alike: with a null folder and both flags false, the tests
  // expect `?folderId=&trashed=false`, so `starred` disappears while the other two stay.
  listDocs: (criteria: DocCriteria = {}) =>
    rest.get<{ documents: Document[]; total: number }>('/docs', fileQuery(criteria)),
  getDoc: (id: string) => rest.get<Document>(url`/docs/${id}`),
  createDoc: (input: CreateDocument) => rest.post<Document>('/docs', input),
  docsFromDrive: (input: FromDrive) => rest.post<Document>('/docs/from-drive', input),
  updateDoc: (id: string, input: UpdateDocument) => rest.patch<Document>(url`/docs/${id}`, input),
  // Trashing and restoring answer with nothing, so a caller that needs the document's new state
  // must read it again.
  trashDoc: (id: string) => rest.post<void>(url`/docs/${id}/trash`),
  restoreDoc: (id: string) => rest.post<void>(url`/docs/${id}/restore`),
  deleteDoc: (id: string, seen?: object) => rest.delete<void>(url`/docs/${id}`, seen),
  starDoc: (id: string, starred: boolean) => rest.patch<Document>(url`/docs/${id}/star`, { starred }),
  shareDoc: (id: string, input: DocShare) => rest.post<Document>(url`/docs/${id}/share`, input),
  // The principal travels in the body, so this is a post and not a delete.
  unshareDoc: (id: string, principal: string) => rest.post<Document>(url`/docs/${id}/unshare`, { principal }),
  listDocVersions: (id: string) => rest.get<FileVersion[]>(url`/docs/${id}/versions`),
  // Shares its path with `listDocVersions`; only the verb tells saving a version from listing
  // them.
  saveDocVersion: (id: string) => rest.post<void>(url`/docs/${id}/versions`),
  restoreDocVersion: (id: string, versionId: string) =>
    rest.post<Document>(url`/docs/${id}/versions/${versionId}/restore`),
  listDocComments: (id: string) => rest.get<DocComment[]>(url`/docs/${id}/comments`),
  addDocComment: (id: string, input: CreateDocComment) => rest.post<DocComment>(url`/docs/${id}/comments`, input),
  listDocTemplates: () => rest.get<FileTemplate[]>('/docs/templates'),
  createDocTemplate: (input: CreateTemplate) => rest.post<FileTemplate>('/docs/templates', input),
});
