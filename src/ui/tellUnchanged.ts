import { getApiErrorMessage } from '@/api/errors';

import { alert } from './dialogs/dialogs';

/** Tells why a mark, such as a star, is as it was before. */
export const tellUnchanged = (failure: unknown) =>
  alert('Nothing has changed', getApiErrorMessage(failure, 'Try again.'));
