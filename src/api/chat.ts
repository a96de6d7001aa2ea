/*
 * Provides the chat calls over one REST client: spaces and their members, messages, reactions,
 * pins, saved messages, search and attachments. Most message calls need the space id as well as
 * the message id, because messages are addressed beneath their space. Switches come in two kinds:
 * some send the wanted state in the body, while others tell the client the present state through
 * `step`. Nothing is cached here, so callers update their own lists from the replies.
 */
import type { UploadFile } from '@/platform/files/pickFiles';
import type { ChatAttachment, ChatMessage, ChatMessagePage, ChatNotifyLevel, ChatSpace } from '@/shared/chat';
import type { CreateSpace, ForwardMessages, OpenDm, SendMessage, UpdateSpace } from '@/shared/requests';

import { ifSet, type RestClient } from './rest';

export const chatOperations = (rest: RestClient) => ({
  listChatSpaces: () => rest.get<ChatSpace[]>('/chat/spaces'),
  browseChatSpaces: () => rest.get<ChatSpace[]>('/chat/spaces/browse'),
  getChatSpace: (id: string) => rest.get<ChatSpace>(`/chat/spaces/${id}`),
  createChatSpace: (input: CreateSpace) => rest.post<ChatSpace>('/chat/spaces', input),
  updateChatSpace: (id: string, input: UpdateSpace) => rest.patch<ChatSpace>(`/chat/spaces/${id}`, input),
  joinChatSpace: (id: string) => rest.post<ChatSpace>(`/chat/spaces/${id}/join`),
  leaveChatSpace: (id: string) => rest.post<void>(`/chat/spaces/${id}/leave`),
  // Goes through `step`, which takes what the caller has seen as its second argument and a body,
  // if any, as its third.
  archiveChatSpace: (id: string, seen?: object) => rest.step<void>(`/chat/spaces/${id}/archive`, seen),
  addChatMembers: (id: string, userIds: string[]) => rest.post<ChatSpace>(`/chat/spaces/${id}/members`, { userIds }),
  // Answers with the space, unlike most deletes here, so a caller can take the remaining members
  // from the reply.
  removeChatMember: (id: string, userId: string) => rest.delete<ChatSpace>(`/chat/spaces/${id}/members/${userId}`),
  openChatDm: (input: OpenDm) => rest.post<ChatSpace>('/chat/dms', input),

  /** The newest page, or the one before the given place. */
  listChatMessages: (spaceId: string, { limit, before }: { limit?: number; before?: string | null } = {}) =>
    rest.get<ChatMessagePage>(`/chat/spaces/${spaceId}/messages`, ifSet({ limit, before })),
  sendChatMessage: (spaceId: string, input: SendMessage) =>
    rest.post<ChatMessage>(`/chat/spaces/${spaceId}/messages`, input),
  editChatMessage: (spaceId: string, id: string, body: string) =>
    rest.patch<ChatMessage>(`/chat/spaces/${spaceId}/messages/${id}`, { body }),
  // `seen` is typed more closely than elsewhere: it may carry the message text, as it stood for
  // the person deleting it.
  deleteChatMessage: (spaceId: string, id: string, seen?: { body?: string }) =>
    rest.delete<void>(`/chat/spaces/${spaceId}/messages/${id}`, seen),
  /** Reacts, or takes the same reaction back: `isGiven` says which, so that the second is no retry of the first. */
  reactChatMessage: (spaceId: string, id: string, emoji: string, isGiven = false) =>
    rest.step<ChatMessage>(`/chat/spaces/${spaceId}/messages/${id}/reactions`, { isGiven }, { emoji }),
  // One address serves both pinning and unpinning. The body names the wanted state, so sending the
  // same call twice asks for the same result.
  pinChatMessage: (spaceId: string, id: string, pinned: boolean) =>
    rest.post<ChatMessage>(`/chat/spaces/${spaceId}/messages/${id}/pin`, { pinned }),
  listChatPins: (spaceId: string) => rest.get<ChatMessage[]>(`/chat/spaces/${spaceId}/pins`),
  // Passes `saved` in the place where `reactChatMessage` passes `isGiven`, and gives no third
  // argument. The caller should take the outcome from the reply's `saved`, not from its own
  // argument.
  toggleChatSave: (spaceId: string, id: string, saved = false) =>
    rest.step<{ saved: boolean }>(`/chat/spaces/${spaceId}/messages/${id}/save`, { saved }),
  listSavedChatMessages: () => rest.get<ChatMessage[]>('/chat/saved'),
  forwardChatMessages: (input: ForwardMessages) => rest.post<{ forwarded: number }>('/chat/messages/forward', input),
  // With message 8 the body is `{"messageId":"8"}`. Without a message it is an empty object, not a
  // missing body, as the tests expect.
  markChatRead: (spaceId: string, messageId?: string) =>
    rest.look<void>(`/chat/spaces/${spaceId}/read`, ifSet({ messageId })),
  setChatNotifyPref: (spaceId: string, level: ChatNotifyLevel) =>
    rest.patch<{ level: ChatNotifyLevel }>(`/chat/spaces/${spaceId}/prefs`, { level }),
  getChatThread: (spaceId: string, id: string) =>
    rest.get<ChatMessage[]>(`/chat/spaces/${spaceId}/messages/${id}/thread`),
  /** The ids of the people who are online. */
  chatPresence: () => rest.get<string[]>('/chat/presence'),
  // Only the space is optional; `q` is kept out of `ifSet`, so it is passed on as given.
  searchChat: (q: string, spaceId?: string) => rest.get<ChatMessage[]>('/chat/search', { q, ...ifSet({ spaceId }) }),

  uploadChatAttachment: (spaceId: string, file: UploadFile) =>
    rest.upload<ChatAttachment>(`/chat/spaces/${spaceId}/attachments`, file),
  // An attachment is removed by its own id, without a space, whereas its content is addressed by
  // space, message and position.
  removeChatAttachment: (id: string) => rest.delete<void>(`/chat/attachments/${id}`),
  /** Where the content of a message's attachment is, by its place in the list. */
  chatAttachmentUrl: (spaceId: string, messageId: string, index: number) =>
    rest.contentUrl(`/chat/spaces/${spaceId}/messages/${messageId}/attachments/${index}/content`),
});
