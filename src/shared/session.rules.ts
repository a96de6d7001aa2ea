import { z } from 'zod';

import { name, text, trimmed } from './fields.rules';
import { DOMAIN_VERIFY_METHODS } from './session';

/** A domain as people type or paste it, reduced to the bare host name. */
export const normalizeDomain = (text: string) =>
  text
    .trim()
    .toLowerCase()
    .replace(/^https?:\/\//, '')
    .replace(/^www\./, '')
    .replace(/\/.*$/s, '')
    .replace(/\.$/, '');

export const emailSchema = z.email().max(254).toLowerCase();

export const passwordSchema = text(10, 200);

export const domainSchema = text(3, 253)
  .transform(normalizeDomain)
  .pipe(
    z
      .string()
      .regex(
        /^(?=.{1,253}$)([a-z0-9](?:[a-z0-9-]{0,61}[a-z0-9])?\.)+[a-z]{2,24}$/,
        'Enter a valid domain with a proper TLD, e.g. wickford.test or studio.example',
      ),
  );

/** The part of a mailbox address before the "@". */
export const localPartSchema = trimmed(1, 64)
  .toLowerCase()
  .regex(/^[a-z0-9](?:[a-z0-9._+-]{0,62}[a-z0-9])?$/, 'Use letters, numbers, dot, or dash');

/** A new organisation and its first administrator. */
export const signupSchema = z.object({
  companyName: name(2, 120, 'Company name is required'),
  domain: domainSchema,
  fullName: name(2, 120, 'Admin full name is required'),
  adminLocalPart: localPartSchema,
  contactEmail: emailSchema,
});

/** The mailbox of the first administrator. */
export const adminEmailFor = ({ adminLocalPart, domain }: z.output<typeof signupSchema>) =>
  `${adminLocalPart}@${domain}`.toLowerCase();

export const activateSchema = z.object({ token: text(10), password: passwordSchema });

export const loginSchema = z.object({
  email: emailSchema,
  password: text(1),
  remember: z.boolean().optional(),
  client: z.enum(['web', 'mobile']).optional(),
});

export const mobileRefreshSchema = z.object({
  refreshToken: text(10),
  client: z.literal('mobile').optional(),
});

export const logoutSchema = z.object({ refreshToken: text().optional() });

export const forgotPasswordSchema = z.object({ email: emailSchema });

export const resetLinkSchema = z.object({ token: text() });

export const resetPasswordSchema = z.object({ token: text(10), password: passwordSchema });

export const verifyEmailSchema = z.object({ token: text(10) });

export const changePasswordSchema = z.object({
  currentPassword: text(1, undefined, 'Enter your current password'),
  newPassword: passwordSchema,
});

export const verifyDomainSchema = z.object({ method: z.enum(DOMAIN_VERIFY_METHODS), code: trimmed().optional() });

/** The request for a challenge by mail. It names only the mailbox, so that it can't name another domain. */
export const emailChallengeSchema = z.object({ localPart: localPartSchema });
