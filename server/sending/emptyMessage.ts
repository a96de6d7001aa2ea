import { htmlToText } from '@/shared';

/** Whether a message says and shows nothing, and so is not sent. */
export const isEmptyMessage = (message: string) => !/<img\b/i.test(message) && htmlToText(message) === '';
