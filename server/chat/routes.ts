import {
  chatPageSchema,
  createSpaceSchema,
  editMessageSchema,
  forwardMessagesSchema,
  markReadSchema,
  membersSchema,
  openDmSchema,
  pinSchema,
  reactSchema,
  searchChatSchema,
  sendMessageSchema,
  setNotifyPrefSchema,
  updateSpaceSchema,
} from '@/shared';

import type { MemberDoors } from '../core/doors';
import { inSteps } from '../core/jobs';
import { ADDS, CAN_BE_UNDONE, OWN } from '../core/unseen';
import { onlinePeople } from './channel';
import { listPins, listStarred, pin, react, searchMessages, toggleStar } from './marks';
import {
  deleteMessage,
  editMessage,
  forwardMessages,
  listMessages,
  listThread,
  openAttachment,
  sendMessage,
} from './messages';
import {
  addMembers,
  archiveSpace,
  browseSpaces,
  createChannel,
  getSpace,
  joinSpace,
  leaveSpace,
  listSpaces,
  markRead,
  openDm,
  removeMember,
  setNotifyLevel,
  updateSpace,
} from './spaces';
import { keepUpload, removeUpload } from './uploads';

export function chatRoutes(on: MemberDoors) {
  const adding = on.unseen(ADDS);
  const undoable = on.unseen(CAN_BE_UNDONE);
  const own = on.unseen(OWN);

  on.get('/chat/spaces', ({ org, user }) => listSpaces(org, user));
  on.get('/chat/spaces/browse', ({ org, user }) => browseSpaces(org, user));
  on.post('/chat/spaces', createSpaceSchema, ({ org, user, body }) => createChannel(org, user, body));
  on.get('/chat/spaces/:id', ({ org, user, params }) => getSpace(org, user, params.id));
  on.patch('/chat/spaces/:id', updateSpaceSchema, ({ org, user, params, body }) =>
    updateSpace(org, user, params.id, body),
  );
  undoable.post('/chat/spaces/:id/join', ({ org, user, params }) => joinSpace(org, user, params.id));
  undoable.post('/chat/spaces/:id/leave', ({ org, user, params }) => leaveSpace(org, user, params.id));
  on.post('/chat/spaces/:id/archive', ({ org, user, params, step }) => archiveSpace(org, user, params.id, step));
  undoable.post('/chat/spaces/:id/members', membersSchema, ({ org, user, params, body }) =>
    addMembers(org, user, params.id, body.userIds),
  );
  undoable.delete('/chat/spaces/:id/members/:userId', ({ org, user, params }) =>
    removeMember(org, user, params.id, params.userId),
  );
  own.patch('/chat/spaces/:id/prefs', setNotifyPrefSchema, ({ org, user, params, body }) =>
    setNotifyLevel(org, user, params.id, body.level),
  );
  on.unseen('It says what the person has read.').post(
    '/chat/spaces/:id/read',
    markReadSchema,
    ({ org, user, params, body }) => markRead(org, user, params.id, body.messageId),
  );
  on.post('/chat/dms', openDmSchema, ({ org, user, body }) => openDm(org, user, body));
  on.get('/chat/presence', ({ org }) => onlinePeople(org));

  on.get('/chat/spaces/:id/messages', chatPageSchema, ({ org, user, params, query }) =>
    listMessages(org, user, params.id, query),
  );
  adding.post('/chat/spaces/:id/messages', sendMessageSchema, ({ org, user, params, body }) =>
    sendMessage(org, user, params.id, body),
  );
  own.patch('/chat/spaces/:id/messages/:messageId', editMessageSchema, ({ org, user, params, body }) =>
    editMessage(org, user, params.id, params.messageId, body.body),
  );
  on.delete('/chat/spaces/:id/messages/:messageId', ({ org, user, params, step }) =>
    deleteMessage(org, user, params.id, params.messageId, step),
  );
  on.get('/chat/spaces/:id/messages/:messageId/thread', ({ org, user, params }) =>
    listThread(org, user, params.id, params.messageId),
  );
  undoable.post('/chat/spaces/:id/messages/:messageId/reactions', reactSchema, ({ org, user, params, body }) =>
    react(org, user, params.id, params.messageId, body.emoji),
  );
  undoable.post('/chat/spaces/:id/messages/:messageId/pin', pinSchema, ({ org, user, params, body }) =>
    pin(org, user, params.id, params.messageId, body.pinned),
  );
  undoable.post('/chat/spaces/:id/messages/:messageId/save', ({ org, user, params }) =>
    toggleStar(org, user, params.id, params.messageId),
  );
  on.get('/chat/spaces/:id/pins', ({ org, user, params }) => listPins(org, user, params.id));
  on.get('/chat/saved', ({ org, user }) => listStarred(org, user));
  on.get('/chat/search', searchChatSchema, ({ org, user, query }) => searchMessages(org, user, query.q, query.spaceId));
  on.slow(
    '/chat/messages/forward',
    forwardMessagesSchema,
    ({ body, key, ...who }) => inSteps(who, forwardMessages(who.org, who.user, body, key)),
    ({ ready }) => ready,
  );

  adding.upload('/chat/spaces/:id/attachments', ({ org, user, params, file }) =>
    keepUpload(org, user, params.id, file),
  );
  on.unseen(OWN).delete('/chat/attachments/:id', ({ org, user, params }) => removeUpload(org, user, params.id));
  on.get('/chat/spaces/:id/messages/:messageId/attachments/:index/content', ({ org, user, params }) =>
    openAttachment(org, user, params.id, params.messageId, params.index),
  );
}
