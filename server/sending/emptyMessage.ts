import { htmlToText } from '@/shared';

/** Whether a message says and shows nothing. Nobody is written to for that. */
export const isEmptyMessage = (message: string) => !/<img\b/i.test(message) && htmlToText(message) === '';
