import { getApiErrorMessage, isOvertaken } from '@/api/errors';

/**
 * For the actions of a store: it keeps why one has failed until the same one succeeds, and the screen that has
 * started it hears of it, too. Where somebody
 * else has changed something meanwhile, it loads that. What is `wanted` no more when its answer comes changes nothing.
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
