/*
 * Checks what is sent to create, change and answer a form, and fills in what was left out. The
 * small rules at the top build up to the schema of a whole form, which a change carries as its
 * draft. Texts in a form lose the blanks around them before they are measured or compared, whereas
 * answers keep theirs. The exported types describe the input, so callers may omit whatever has a
 * default.
 */
import { z } from 'zod';

import { named, text, trimmed } from './fields.rules';
import { FORM_ACTION_KINDS, FORM_FIELD_TYPES } from './forms';

const id = trimmed(1, 40);
const color = trimmed(0, 20);
/**
 * A missing field becomes null, so later code meets null or a text and never undefined.
 */
const mappedFieldId = trimmed(0, 40).nullable().default(null);

const fieldSchema = z.object({
  id,
  type: z.enum(FORM_FIELD_TYPES),
  label: trimmed(1, 160),
  required: z.boolean().default(false),
  help: trimmed(0, 300).default(''),
  options: z.array(trimmed(1, 120)).max(30, 'Use at most 30 options').default([]),
});

const pageSchema = z.object({
  id,
  title: trimmed(1, 120),
  fields: z.array(fieldSchema).max(40, 'Use at most 40 questions on a page'),
});

const ruleSchema = z.object({ id, fieldId: id, equals: trimmed(0, 160), showFieldId: id });

/**
 * The three colours and the radius must be sent; only the preset and the font have something to
 * fall back on.
 */
const themeSchema = z.object({
  preset: trimmed(0, 40).default('paper'),
  accent: color,
  background: color,
  text: color,
  radius: z.int().min(0).max(28),
  font: trimmed(0, 40).default('Inter'),
});

/**
 * Each setting has a default, so an empty object is enough, but the object itself must be there. A
 * limit of null means none was set, and 0 is refused.
 */
const settingsSchema = z.object({
  description: trimmed(0, 500).default(''),
  confirmation: trimmed(0, 500).default('Thanks. Your response was saved.'),
  requireConsent: z.boolean().default(false),
  consentLabel: trimmed(0, 240).default('I agree to the company storing these answers.'),
  honeypot: z.boolean().default(true),
  anonymous: z.boolean().default(false),
  maxResponses: z.int().min(1).max(100_000).nullable().default(null),
});

const actionSchema = z.object({
  id,
  kind: z.enum(FORM_ACTION_KINDS),
  enabled: z.boolean(),
  projectId: trimmed(0, 80).nullable().default(null),
  nameFieldId: mappedFieldId,
  emailFieldId: mappedFieldId,
  titleFieldId: mappedFieldId,
  bodyFieldId: mappedFieldId,
});

export const formSchemaSchema = z
  .object({
    pages: z.array(pageSchema).min(1).max(12),
    logic: z.array(ruleSchema).max(40).default([]),
    theme: themeSchema,
    settings: settingsSchema,
    actions: z.array(actionSchema).max(6).default([]),
  })
  .refine(
    ({ pages }) => {
      // The ids of all pages go into one list, since answers are stored by field id without the
      // page. With f1, f2 and f1 the set holds two of three ids, and the form is refused.
      const ids = pages.flatMap(({ fields }) => fields.map((field) => field.id));
      return new Set(ids).size === ids.length;
    },
    { message: 'Two fields share one id, so one answer would be lost.', path: ['pages'] },
  );

export const createFormSchema = z.object({ name: trimmed(1, 120), templateId: trimmed(0, 40).optional() });
export type CreateForm = z.input<typeof createFormSchema>;

/**
 * None of these has a default, so a missing one stays missing and can be told from a change. A
 * draft that is sent gets its own defaults as usual. The slug has at most 61 characters and starts
 * with a letter or digit.
 */
export const updateFormSchema = z.object({
  name: trimmed(1, 120).optional(),
  slug: trimmed()
    .regex(/^[a-z0-9][a-z0-9-]{0,60}$/)
    .optional(),
  draft: formSchemaSchema.optional(),
});
export type UpdateForm = z.input<typeof updateFormSchema>;

/**
 * An answer is one text or a list of up to 30, as many as a question may have options. The page
 * reached ends at 12, the most pages a form can have.
 */
export const formSubmitSchema = z.object({
  answers: named(z.union([text(0, 8000), z.array(text(0, 500)).max(30)]), 500).default({}),
  consent: z.boolean().default(false),
  honeypot: text(0, 200).default(''),
  clientToken: trimmed(0, 80).optional(),
  pageReached: z.int().min(1).max(12).default(1),
  finish: z.boolean().default(true),
});
export type FormSubmission = z.input<typeof formSubmitSchema>;
