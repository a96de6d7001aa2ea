import type { ChatMessagePage } from '@/shared/chat';

import { timeOf } from '../format';
import { mergeLists, mergeNewestPage } from './merge';
import { type ChatState, withMessages } from './state';

/**
 * Brings the newest page into a space. Older ones stay if it follows them without a gap, for whoever reads there, unless
 * the list is to begin anew.
 */
export function withNewestPage(state: ChatState, spaceId: string, given: ChatMessagePage, anew: boolean) {
  const { messages: page, nextBefore, hasMore } = given;
  const [oldest, newest] = [page[0], page.at(-1)];
  const end = state.hasMore[spaceId] === undefined ? 0 : timeOf(state.completeTo[spaceId]);
  if (timeOf(newest?.createdAt) < end) return; // A later page has overtaken this one.
  const completeTo = { ...state.completeTo, [spaceId]: newest?.createdAt };
  if (!anew && oldest && timeOf(oldest.createdAt) <= end)
    return { ...withMessages(state, spaceId, (list) => mergeLists(page, list)), completeTo };
  return {
    ...withMessages(state, spaceId, (list) => mergeNewestPage(list, page)),
    nextBefore: { ...state.nextBefore, [spaceId]: nextBefore },
    hasMore: { ...state.hasMore, [spaceId]: hasMore },
    completeTo,
  };
}
