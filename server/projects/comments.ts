import { randomUUID } from 'node:crypto';

import type { WorkComment } from '@/shared';

import type { Org } from '../core/store';
import { findItem } from './records';

const comments = (org: Org) => org.records<WorkComment & { itemId: string }>('work-comment');

export const listWorkComments = (org: Org, itemId: string): WorkComment[] =>
  comments(org).where({ itemId: findItem(org, itemId).id });

export const addWorkComment = (org: Org, itemId: string, comment: Omit<WorkComment, 'id'>): WorkComment =>
  comments(org).put({ ...comment, id: randomUUID(), itemId: findItem(org, itemId).id });
