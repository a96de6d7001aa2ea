import type {
  CreateSheetTemplate,
  CreateSpreadsheet,
  DocCriteria,
  DocShare,
  FromDrive,
  UpdateSpreadsheet,
} from '@/shared/requests';
import type { Spreadsheet } from '@/shared/sheets';
import type { FileTemplate, FileVersion } from '@/shared/suiteFiles';

import { type RestClient, url } from './rest';
import { fileQuery } from './suiteFiles';

export const sheetOperations = (rest: RestClient) => ({
  listSheets: (criteria: DocCriteria = {}) =>
    rest.get<{ spreadsheets: Spreadsheet[]; total: number }>('/sheets', fileQuery(criteria)),
  getSheet: (id: string) => rest.get<Spreadsheet>(url`/sheets/${id}`),
  createSheet: (input: CreateSpreadsheet) => rest.post<Spreadsheet>('/sheets', input),
  sheetsFromDrive: (input: FromDrive) => rest.post<Spreadsheet>('/sheets/from-drive', input),
  updateSheet: (id: string, input: UpdateSpreadsheet) => rest.patch<Spreadsheet>(url`/sheets/${id}`, input),
  trashSheet: (id: string) => rest.post<void>(url`/sheets/${id}/trash`),
  restoreSheet: (id: string) => rest.post<void>(url`/sheets/${id}/restore`),
  deleteSheet: (id: string, seen?: object) => rest.delete<void>(url`/sheets/${id}`, seen),
  starSheet: (id: string, starred: boolean) => rest.patch<Spreadsheet>(url`/sheets/${id}/star`, { starred }),
  shareSheet: (id: string, input: DocShare) => rest.post<Spreadsheet>(url`/sheets/${id}/share`, input),
  unshareSheet: (id: string, principal: string) => rest.post<Spreadsheet>(url`/sheets/${id}/unshare`, { principal }),
  listSheetVersions: (id: string) => rest.get<FileVersion[]>(url`/sheets/${id}/versions`),
  saveSheetVersion: (id: string) => rest.post<void>(url`/sheets/${id}/versions`),
  restoreSheetVersion: (id: string, versionId: string) =>
    rest.post<Spreadsheet>(url`/sheets/${id}/versions/${versionId}/restore`),
  listSheetTemplates: () => rest.get<FileTemplate[]>('/sheets/templates'),
  createSheetTemplate: (input: CreateSheetTemplate) => rest.post<FileTemplate>('/sheets/templates', input),
});
