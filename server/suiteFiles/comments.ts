/*
 * Lists and adds the comments on documents. Both ways pass through reach first and end in
 * commentViews, which turns stored comments into what clients see.
 */
import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { createDocCommentSchema, DocComment, SessionUser } from '@/shared';

import { now } from '../core/clock';
import type { Org } from '../core/store';
import { reach } from './access';
import { KINDS } from './kinds';
import { nameOf } from './view';

/**
 * Authors are stored by id and named only when shown, so no name is kept here.
 */
type StoredComment = Pick<DocComment, 'id' | 'body' | 'createdAt' | 'resolved'> & {
  fileId: string;
  authorId: string;
  /** The passage of the document that the comment is about, as the editor has put it. */
  anchor?: unknown;
  replies: { id: string; authorId: string; body: string }[];
};

export const comments = (org: Org) => org.records<StoredComment>('doc-comment');

/**
 * The names are prepared once and then serve the whole list.
 */
const commentViews = (org: Org) => {
  const name = nameOf(org);
  return ({ id, authorId, body, createdAt, resolved, replies }: StoredComment): DocComment => ({
    id,
    authorName: name(authorId),
    body,
    createdAt,
    resolved,
    replies: replies.map((reply) => ({ id: reply.id, authorName: name(reply.authorId), body: reply.body })),
  });
};

export const listComments = (org: Org, user: SessionUser, id: string) =>
  comments(org)
    .where({ fileId: reach(org, user, KINDS.docs, id).id })
    .map(commentViews(org));

/**
 * Reading a document is not enough here. The input is spread first, so it cannot set the id,
 * author or time.
 */
export function addComment(org: Org, user: SessionUser, id: string, input: output<typeof createDocCommentSchema>) {
  const { id: fileId } = reach(org, user, KINDS.docs, id, 'comment');
  return commentViews(org)(
    comments(org).put({
      ...input,
      id: randomUUID(),
      fileId,
      authorId: user.id,
      createdAt: now().toISOString(),
      resolved: false,
      replies: [],
    }),
  );
}
