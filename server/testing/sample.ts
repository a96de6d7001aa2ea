import { type ZodType, z } from 'zod';

export type Schema = {
  type?: string;
  const?: unknown;
  enum?: unknown[];
  anyOf?: Schema[];
  allOf?: Schema[];
  format?: string;
  properties?: Record<string, Schema>;
  required?: string[];
  items?: Schema;
  minItems?: number;
  maxItems?: number;
  maxLength?: number;
  pattern?: string;
  additionalProperties?: Schema | boolean;
  maxProperties?: number;
  minimum?: number;
  maximum?: number;
};

const TEXTS: Record<string, string> = {
  email: 'somebody@wickford.test',
  uuid: '7d1f6c1e-0000-4000-8000-000000000000',
  uri: 'https://wickford.test',
  'date-time': '2027-01-01T09:00:00.000Z',
};

function fill(asked: Schema, words?: string): unknown {
  const { type, enum: choices, anyOf, format = '', properties = {}, required = [], ...schema } = asked;
  if (schema.const !== undefined) return schema.const;
  if (choices) return choices[0];
  if (anyOf?.[0]) return fill(anyOf[0], words);
  if (type === 'string') return TEXTS[format] ?? words ?? 'Something in words';
  if (type === 'number' || type === 'integer') return Math.max(1, schema.minimum ?? 1);
  if (type === 'array') return Array(schema.minItems ?? 0).fill(schema.items && fill(schema.items, words));
  if (type !== 'object') return type === 'boolean';
  const names = words === undefined ? required : Object.keys(properties);
  return Object.fromEntries(names.map((name) => [name, fill(properties[name] ?? {}, words)]));
}

export const schemaOf = (rule: ZodType) => z.toJSONSchema(rule, { io: 'input', unrepresentable: 'any' }) as Schema;

/**
 * The least that a rule asks for, or all that it takes with these words in every text.
 * Patterns and refinements of whole records may still refuse it.
 */
export const sampleOf = (rule: ZodType, words?: string) => fill(schemaOf(rule), words);
