import { getApiErrorMessage } from '@/api/errors';

/** For the actions of a store: it keeps why one has failed, and the screen that has started it hears of it, too. */
export const attemptWith =
  (keep: (error: string) => void) =>
  async <Answer>(request: Promise<Answer>, fallback: string): Promise<Answer> => {
    try {
      return await request;
    } catch (failure) {
      keep(getApiErrorMessage(failure, fallback));
      throw failure;
    }
  };
