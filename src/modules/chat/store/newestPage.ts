import type { ChatMessagePage } from '@/shared/chat';

import { timeOf } from '../format';
import { mergeLists, mergeNewestPage } from './merge';
import { type ChatState, withMessages } from './state';

/** The time up to which the loaded pages of a space are complete. */
const endOf = ({ hasMore, completeTo }: ChatState, spaceId: string) =>
  hasMore[spaceId] === undefined ? 0 : timeOf(completeTo[spaceId]);

/** Whether there are messages between the loaded pages and a newer one. */
export function leavesGap(state: ChatState, spaceId: string, { messages: [oldest], hasMore }: ChatMessagePage) {
  const end = endOf(state, spaceId);
  return end > 0 && hasMore && end < timeOf(oldest?.createdAt);
}

/**
 * Brings the newest page into a space. Older ones stay if it follows them without a gap, for whoever reads there, unless
 * the list is to begin anew.
 */
export function withNewestPage(state: ChatState, spaceId: string, page: ChatMessagePage, anew: boolean) {
  const { messages, nextBefore, hasMore } = page;
  const newest = messages.at(-1);
  const end = endOf(state, spaceId);
  if (timeOf(newest?.createdAt) < end) return; // A later page has overtaken this one.
  const completeTo = { ...state.completeTo, [spaceId]: newest?.createdAt };
  if (!anew && end > 0 && !leavesGap(state, spaceId, page))
    return { ...withMessages(state, spaceId, (list) => mergeLists(messages, list)), completeTo };
  return {
    ...withMessages(state, spaceId, (list) => mergeNewestPage(list, messages)),
    nextBefore: { ...state.nextBefore, [spaceId]: nextBefore },
    hasMore: { ...state.hasMore, [spaceId]: hasMore },
    completeTo,
  };
}
