import { readFileSync } from 'node:fs';

import { type ChatMessage, createSpaceSchema, type SessionUser, sendMessageSchema } from '@/shared';

import { alwaysOnline } from '../chat/channel';
import { pin, react, toggleStar } from '../chat/marks';
import { deleteMessage, editMessage, forwardMessages, sendMessage } from '../chat/messages';
import { createChannel, markRead, openDm, updateSpace } from '../chat/spaces';
import { keepUpload } from '../chat/uploads';
import { at } from '../core/clock';
import { accept } from '../core/rules';
import type { Org } from '../core/store';
import { hoursAgo } from './ago';
import { personAt } from './people';
import { type Line, TALKS, type Talk } from './talks';

/** How many hours people take for the next line. */
const PAUSE = 70 / 3600;

export function fillChat(org: Org, owner: SessionUser) {
  const person = (name: string) => personAt(org, name);
  const said: ChatMessage[] = [];
  const begun = (start: string) => said.find(({ body }) => body.startsWith(start));

  const say = (spaceId: string, [name, body, about = {}]: Line) => {
    const user = person(name);
    const { files = [], answers, inThread, reactions = {}, pinned, starred, edited, deleted } = about;
    const attachments = files.map(({ text, ...file }) => {
      const content = text ?? readFileSync(new URL(file.filename, import.meta.url));
      const id = org.files.put(content);
      return keepUpload(org, user, spaceId, { ...file, id, size: Buffer.byteLength(content) });
    });
    const input = {
      body,
      attachments,
      replyToId: answers && begun(answers)?.id,
      threadId: inThread && begun(inThread)?.id,
    };
    const message = sendMessage(org, user, spaceId, accept(sendMessageSchema, input));
    markRead(org, user, spaceId, message.id); // Whoever answers has read what came before.
    for (const [emoji, names] of Object.entries(reactions))
      for (const from of names) react(org, person(from), spaceId, message.id, emoji);
    if (pinned) pin(org, user, spaceId, message.id, true);
    if (starred) toggleStar(org, owner, spaceId, message.id);
    if (edited) editMessage(org, user, spaceId, message.id, edited);
    if (deleted) deleteMessage(org, user, spaceId, message.id, {});
    said.push(message);
  };

  for (const talk of TALKS) {
    const spaceId = at(hoursAgo((talk.said[0]?.[0] ?? 1) + 1), () => begin(org, talk, person));
    for (const [hours, ...lines] of talk.said)
      for (const [index, line] of lines.entries()) at(hoursAgo(hours - index * PAUSE), () => say(spaceId, line));
    const lastRead = said.at(-1 - (talk.unread ?? 0));
    if (lastRead?.spaceId === spaceId && talk.people.includes('Nora')) markRead(org, owner, spaceId, lastRead.id);
  }
  const [picture, circle] = [begun('First picture'), begun('Pages 2 to 9')];
  if (picture && circle) {
    const copy = { sourceSpaceId: picture.spaceId, messageIds: [picture.id], targetSpaceIds: [circle.spaceId] };
    at(hoursAgo(21), () => forwardMessages(org, owner, copy));
  }
  for (const name of ['Theo', 'Amara', 'Maya']) alwaysOnline(org).put({ id: person(name).id });
}

/** The first of the people begins the conversation. */
function begin(org: Org, { name, topic, isPrivate, people }: Talk, person: (name: string) => SessionUser) {
  const [founder, ...others] = people.map(person) as [SessionUser, ...SessionUser[]];
  const userIds = others.map(({ id }) => id);
  if (!name?.startsWith('#')) return openDm(org, founder, { userIds, name }).id;
  const input = { name, memberIds: userIds, visibility: isPrivate ? 'private' : 'public' };
  const { id } = createChannel(org, founder, accept(createSpaceSchema, input));
  if (topic) updateSpace(org, founder, id, { topic });
  return id;
}
