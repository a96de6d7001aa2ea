import { getApiErrorMessage, isOvertaken } from '@/api/errors';

/**
 * Runs the actions of a store: it keeps why one has failed until the same one succeeds, and the screen that has started
 * it hears of it, too. After a refusal because of somebody else's change, it loads that. An answer that is no longer
 * `wanted` changes nothing.
 */
export function attemptWith(keep: (error: string | null) => void, reload?: () => unknown) {
  let failed = '';
  return async <Answer>(request: Promise<Answer>, fallback: string, wanted = () => true): Promise<Answer> => {
    try {
      const answer = await request;
      if (failed === fallback && wanted()) keep(null);
      return answer;
    } catch (failure) {
      if (wanted()) {
        failed = fallback;
        keep(getApiErrorMessage(failure, fallback));
        if (isOvertaken(failure)) reload?.();
      }
      throw failure;
    }
  };
}
