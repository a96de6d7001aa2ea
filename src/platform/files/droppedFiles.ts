import type { UploadFile } from './pickFiles';

/** Nobody drops files on a phone. */
export const onFilesDropped = (_take: (files: UploadFile[]) => void) => (): void => {};
