/*
 * Sorts the known and the joinable spaces into the groups of the conversation list, without
 * changing either input.
 */
import { holds } from '@/shared/basics/holds';
import type { ChatSpace } from '@/shared/chat';

import { isDmSpace, splitQuietChannels, timeOf } from '../format';
import type { ChatFilter } from '../store/state';

type Wanted = { filter: ChatFilter; query: string; nameOf: (space: ChatSpace) => string };

/**
 * A negative count adds nothing instead of cancelling others: 3, -1 and 2 give 5.
 */
export const countUnread = (spaces: readonly ChatSpace[]) =>
  spaces.reduce((sum, { unread }) => sum + Math.max(0, unread), 0);

/** What the list of chats shows under a filter and a search: channels in use, quiet ones, people, and channels to join. */
export function groupSpaces(
  spaces: readonly ChatSpace[],
  browse: readonly ChatSpace[],
  { filter, query, nameOf }: Wanted,
) {
  const isWanted = (space: ChatSpace) =>
    !space.archived &&
    (filter !== 'unread' || space.unread > 0) &&
    (filter !== 'people' || isDmSpace(space)) &&
    (filter !== 'channels' || !isDmSpace(space)) &&
    (holds(nameOf(space), query) || holds(space.lastMessagePreview ?? '', query));

  const found = spaces.filter(isWanted);
  const channels = found.filter((space) => !isDmSpace(space));
  // Looks through all known spaces, not just `found`, so a channel that is archived or filtered
  // out is not offered for joining again. Under 'unread' the quiet split is skipped as well, which
  // keeps unread channels out of the fold.
  const isNew = ({ id, kind }: ChatSpace) => kind === 'channel' && !spaces.some((space) => space.id === id);
  return {
    ...(filter === 'unread' ? { active: channels, older: [] } : splitQuietChannels(channels)),
    people: found.filter(isDmSpace).sort((a, b) => timeOf(b.lastMessageAt) - timeOf(a.lastMessageAt)),
    joinable: filter === 'unread' ? [] : browse.filter((space) => isNew(space) && isWanted(space)),
  };
}
