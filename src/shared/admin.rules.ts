import { z } from 'zod';

import { hexColor, ids, name, named, text, trimmed, uuid, withContent } from './fields.rules';
import { domainSchema, emailSchema, localPartSchema } from './session.rules';

const HOSTNAME = /^(?=.{1,253}$)([a-z0-9](?:[a-z0-9-]{0,61}[a-z0-9])?\.)+[a-z]{2,}$/;

const userIds = z.array(uuid()).max(10_000);
const visibility = z.enum(['internal', 'global']);
const memberUserIds = z.array(uuid()).min(1, 'Select at least one member').max(500);
const permissions = ids(0, 500);

export const updateOrgSchema = z.object({
  name: name(2, 120, 'Company name is required'),
  legalName: name(0, 200).nullish(),
  industry: text(0, 120).nullish(),
  locale: text(2, 10),
  timezone: text(1, 64),
  region: text(0, 64).nullish(),
  contactPhone: text(0, 40).nullish(),
  country: text(0, 2).nullish(),
  stateRegion: text(0, 120).nullish(),
  address: text(0, 500).nullish(),
  currency: z
    .string()
    .trim()
    .toUpperCase()
    .regex(/^[A-Z]{3}$/)
    .optional(),
});
export type UpdateOrg = z.input<typeof updateOrgSchema>;

export const setCategorySchema = z.object({ category: text(1, 64), enabled: z.boolean() });

export const setModuleSchema = z.object({ moduleKey: text(1, 64), enabled: z.boolean() });

export const setCategoryUsersSchema = z.object({ category: text(1, 64), userIds });

export const setModuleUsersSchema = z.object({ moduleKey: text(1, 64), userIds });

export const inviteUserSchema = z.object({
  localPart: localPartSchema,
  fullName: trimmed(2, 120, 'Full name must be at least 2 characters'),
  roles: ids(1, 20, 'Assign at least one role'),
  contactEmail: z
    .string()
    .trim()
    .nullish()
    .transform((email) => email || undefined)
    .pipe(emailSchema.optional()),
});
export type InviteUser = z.input<typeof inviteUserSchema>;

export const updateUserSchema = z.object({
  fullName: name(2, 120).optional(),
  status: z.enum(['active', 'disabled']).optional(),
  roles: ids(0, 20).optional(),
});
export type UpdateUser = z.input<typeof updateUserSchema>;

export const addUserAliasSchema = z.object({ localPart: localPartSchema, domainId: uuid().optional() });
export type AddUserAlias = z.input<typeof addUserAliasSchema>;

export const createMailGroupSchema = z.object({
  localPart: localPartSchema,
  domainId: uuid('Pick a verified domain for this group'),
  name: trimmed(1, 120),
  description: trimmed(0, 500).nullish(),
  visibility: visibility.default('internal'),
  memberUserIds,
});
export type CreateMailGroup = z.input<typeof createMailGroupSchema>;

export const updateMailGroupSchema = z.object({
  name: trimmed(1, 120).optional(),
  description: trimmed(0, 500).nullish(),
  visibility: visibility.optional(),
  enabled: z.boolean().optional(),
  memberUserIds: memberUserIds.optional(),
});
export type UpdateMailGroup = z.input<typeof updateMailGroupSchema>;

export const createRoleSchema = z.object({
  key: text(2, 40).regex(/^[a-z][a-z0-9_-]*$/, 'Use lowercase letters, numbers, dash or underscore'),
  name: trimmed(2, 60),
  description: text(0, 200).optional(),
  permissions: permissions.default([]),
});
export type CreateRole = z.input<typeof createRoleSchema>;

export const updateRoleSchema = z.object({
  name: trimmed(2, 60).optional(),
  description: text(0, 200).nullish(),
  permissions: permissions.optional(),
});
export type UpdateRole = z.input<typeof updateRoleSchema>;

export const addDomainSchema = z.object({ domain: domainSchema });

export const verifyAdminDomainSchema = z.object({ method: z.enum(['dns-txt', 'dns-cname']) });
export type VerifyAdminDomain = z.input<typeof verifyAdminDomainSchema>;

export const addCustomHostnameSchema = z.object({
  hostname: trimmed(4, 253).toLowerCase().regex(HOSTNAME, 'Enter a valid hostname like mail.wickford.test'),
  moduleKey: text(1, 64),
  mode: z.enum(['proxy', 'redirect']).default('proxy'),
  resourceId: text(1, 80).nullish(),
});
export type AddCustomHostname = z.input<typeof addCustomHostnameSchema>;

const color = hexColor('Use a hex color like #1e3a8a').nullish();

export const updateBrandingSchema = z.object({
  appName: name(0, 60).nullish(),
  primaryColor: color,
  accentColor: color,
  loginMessage: text(0, 280).nullish(),
});

export const uploadLogoSchema = z
  .object({
    filename: text(1, 200),
    contentType: text(1, 100),
    dataBase64: text(1, 4_000_000),
  })
  .register(withContent);
/** @alias */
export const uploadIconSchema = uploadLogoSchema;

export const updateSecuritySchema = z.object({
  passwordMinLength: z.int().min(8).max(128),
  passwordRequireMixedCase: z.boolean(),
  passwordRequireNumber: z.boolean(),
  passwordRequireSymbol: z.boolean(),
  mfaRequired: z.boolean(),
  sessionIdleMinutes: z.int().min(0).max(43_200),
});

export const updateSsoSchema = z.object({
  enabled: z.boolean(),
  type: z.enum(['saml', 'oidc']).nullish(),
  config: named(text(0, 20_000), 50).default({}),
});

export const updateSocialProviderSchema = z.object({
  provider: z.enum(['google', 'facebook', 'apple', 'linkedin']),
  enabled: z.boolean(),
  clientId: text().nullish(),
  clientSecret: text().nullish(),
  extra: named(text(0, 5000), 20).nullish(),
});
