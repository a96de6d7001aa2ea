import type { CreatePresentation, DocCriteria, FromDrive, UpdatePresentation } from '@/shared/requests';
import type { Presentation } from '@/shared/slides';
import type { FileTemplate } from '@/shared/suiteFiles';

import { type RestClient, url } from './rest';
import { fileQuery } from './suiteFiles';

type Criteria = Omit<DocCriteria, 'folderId' | 'offset'>;

export const slideOperations = (rest: RestClient) => ({
  listPresentations: ({ q, ownedByMe, sharedWithMe, starred, trashed, limit }: Criteria = {}) => {
    const query = fileQuery({ q, ownedByMe, sharedWithMe, starred, trashed, limit });
    return rest.get<{ presentations: Presentation[]; total: number }>('/slides', query);
  },
  getPresentation: (id: string) => rest.get<Presentation>(url`/slides/${id}`),
  createPresentation: (input: CreatePresentation) => rest.post<Presentation>('/slides', input),
  slidesFromDrive: (input: FromDrive) => rest.post<Presentation>('/slides/from-drive', input),
  updatePresentation: (id: string, input: UpdatePresentation) => rest.patch<Presentation>(url`/slides/${id}`, input),
  starPresentation: (id: string, starred: boolean) => rest.patch<Presentation>(url`/slides/${id}/star`, { starred }),
  trashPresentation: (id: string) => rest.post<void>(url`/slides/${id}/trash`),
  restorePresentation: (id: string) => rest.post<void>(url`/slides/${id}/restore`),
  deletePresentation: (id: string, seen?: object) => rest.delete<void>(url`/slides/${id}`, seen),
  savePresentationVersion: (id: string) => rest.post<void>(url`/slides/${id}/versions`),
  listPresentationTemplates: () => rest.get<FileTemplate[]>('/slides/templates'),
});
