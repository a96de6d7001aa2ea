import type { StoreApi } from 'zustand';

import { changeIn } from '@/shared/basics/lists';
import type { ChatAttachment, ChatMessage, ChatSpace } from '@/shared/chat';
import type { DirectoryMember } from '@/shared/directory';

export type ChatFilter = 'all' | 'unread' | 'channels' | 'people';
/** Who has come into a space, and who has gone. */
export type MembersNews = { spaceId: string; joined?: string[]; left?: string[] };
/** What has become of a space, here or on another device: its name, that it was archived, or what is unread. */
export type SpaceNews = { spaceId: string } & Partial<ChatSpace>;
export type ChatTypingEntry = { userId: string; name: string; at: number };
type BySpace<Value> = Record<string, Value | undefined>;

/**
 * The empty list for spaces of which nothing is known. It is always the same one, so that a screen that reads it does
 * not draw anew.
 */
export const EMPTY_MESSAGES: ChatMessage[] = [];
export const EMPTY_FILES: ChatAttachment[] = [];
export const EMPTY_PINS: ChatMessage[] = [];
export const EMPTY_TYPING: ChatTypingEntry[] = [];

export type ChatState = {
  filter: ChatFilter;
  spaces: ChatSpace[];
  /** Whether the spaces come from the server. Those of the cache may be old. */
  areSpacesKnown: boolean;
  /** Channels that the person can join. */
  browse: ChatSpace[];
  /** Who works here now. */
  directory: DirectoryMember[];
  /** Colleagues who no longer work here: nobody can write to them, but what they have said keeps their names. */
  absent: DirectoryMember[];
  directoryError: string | null;
  presenceIds: string[];
  loading: boolean;
  refreshing: boolean;
  error: string | null;
  /** The messages, oldest first. */
  messagesBySpace: BySpace<ChatMessage[]>;
  /** Where the next older page begins. */
  nextBefore: BySpace<string | null>;
  hasMore: BySpace<boolean>;
  /** The time of the newest message that the connection has brought. */
  heardTo: string | null;
  /** The time of the newest message in each space up to which none is missing. */
  completeTo: BySpace<string>;
  /**
   * There while the newest messages are due, and another one whenever more may be missing. Until they come nothing in
   * the space counts as read.
   */
  newsDue: BySpace<object>;
  /** The newest message that was read in each space, until the server has heard of it. */
  readTo: BySpace<string>;
  pinsBySpace: BySpace<ChatMessage[]>;
  /** What the person has begun to write in each space. */
  drafts: BySpace<string>;
  /** The files that go with a draft. */
  draftFiles: BySpace<ChatAttachment[]>;
  /** The cache of each space, which is read once. */
  recalls: BySpace<Promise<void>>;
  typingBySpace: BySpace<ChatTypingEntry[]>;
  /** Who came into the room in front last, or left it. */
  comings: MembersNews | null;
  /** The spaces whose newest messages are loading, and whose older ones are. */
  roomLoading: string | null;
  roomLoadingMore: string | null;
  /** The space whose room is in front. */
  activeSpaceId: string | null;
  currentUserId: string | null;
};

export const NOBODYS_CHAT: ChatState = {
  filter: 'all',
  spaces: [],
  areSpacesKnown: false,
  browse: [],
  directory: [],
  absent: [],
  directoryError: null,
  presenceIds: [],
  loading: false,
  refreshing: false,
  error: null,
  messagesBySpace: {},
  nextBefore: {},
  hasMore: {},
  heardTo: null,
  completeTo: {},
  newsDue: {},
  readTo: {},
  pinsBySpace: {},
  drafts: {},
  draftFiles: {},
  recalls: {},
  typingBySpace: {},
  comings: null,
  roomLoading: null,
  roomLoadingMore: null,
  activeSpaceId: null,
  currentUserId: null,
};

export type SetChat = StoreApi<ChatState>['setState'];

export const withMessages = (
  { messagesBySpace }: ChatState,
  spaceId: string,
  change: (list: ChatMessage[]) => ChatMessage[],
) => ({ messagesBySpace: { ...messagesBySpace, [spaceId]: change(messagesBySpace[spaceId] ?? EMPTY_MESSAGES) } });

export const withMessage = (
  state: ChatState,
  { id, spaceId }: Pick<ChatMessage, 'id' | 'spaceId'>,
  change: (message: ChatMessage) => ChatMessage,
) => withMessages(state, spaceId, (list) => list.map((message) => (message.id === id ? change(message) : message)));

/** Makes the newest messages of spaces due. */
export const withNewsDue = ({ newsDue }: ChatState, spaceIds: string[]) => ({
  newsDue: { ...newsDue, ...Object.fromEntries(spaceIds.map((id) => [id, {}])) },
});

/** Changes the pins of a space, where they have been loaded. */
export function withPins({ pinsBySpace }: ChatState, spaceId: string, change: (pins: ChatMessage[]) => ChatMessage[]) {
  const pins = pinsBySpace[spaceId];
  return pins ? { pinsBySpace: { ...pinsBySpace, [spaceId]: change(pins) } } : {};
}

export const withSpace = (
  { spaces }: ChatState,
  spaceId: string,
  change: (space: ChatSpace) => Partial<ChatSpace>,
) => ({ spaces: changeIn(spaces, spaceId, change) });
