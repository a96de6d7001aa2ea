import { z } from 'zod';

import { DRIVE_VIEWS, SHARE_ROLES } from './drive';
import { text, trimmed } from './fields.rules';
import { emailSchema } from './session.rules';

export const driveQuerySchema = z.object({
  view: z.enum(DRIVE_VIEWS).default('my'),
  parentId: text().optional(),
  q: text().optional(),
});

export const publicDriveQuerySchema = z.object({ parentId: text().optional() });

const isUnfit = (character: string) => character < ' ' || character === '/' || character === '\\';

const nodeName = trimmed(1, 255, 'A name is required')
  .refine((name) => ![...name].some(isUnfit), 'Name cannot contain slashes or control characters')
  .refine((name) => name !== '.' && name !== '..', 'Name cannot consist of dots alone');

export const createFolderSchema = z.object({ parentId: text().nullish(), name: nodeName });

export const renameNodeSchema = z.object({ name: nodeName });

export const moveNodeSchema = z.object({ parentId: text().nullable() });

export const copyNodeSchema = z.object({ parentId: text().nullish() });

export const starNodeSchema = z.object({ starred: z.boolean() });

export const shareSchema = z
  .object({
    type: z.enum(['user', 'role', 'org']),
    email: emailSchema.optional(),
    roleKey: text(1, 40).optional(),
    role: z.enum(SHARE_ROLES).default('viewer'),
  })
  .refine(({ type, email }) => type !== 'user' || email, {
    message: 'Email is required to share with a person',
    path: ['email'],
  })
  .refine(({ type, roleKey }) => type !== 'role' || roleKey, { message: 'A role is required', path: ['roleKey'] });
export type Share = z.input<typeof shareSchema>;

export const unshareSchema = z.object({ principal: text(1) });

export const createPublicLinkSchema = z.object({ role: z.enum(SHARE_ROLES).default('viewer') });
export type CreatePublicLink = z.input<typeof createPublicLinkSchema>;
