import { type ZodType, z } from 'zod';

type Schema = {
  type?: string;
  const?: unknown;
  enum?: unknown[];
  anyOf?: Schema[];
  format?: string;
  properties?: Record<string, Schema>;
  required?: string[];
  items?: Schema;
  minItems?: number;
  minimum?: number;
};

const TEXTS: Record<string, string> = {
  email: 'somebody@wickford.test',
  uuid: '7d1f6c1e-0000-4000-8000-000000000000',
  uri: 'https://wickford.test',
  'date-time': '2027-01-01T09:00:00.000Z',
};

function fill({ type, enum: choices, anyOf, format = '', properties = {}, required = [], ...schema }: Schema): unknown {
  if (schema.const !== undefined) return schema.const;
  if (choices) return choices[0];
  if (anyOf?.[0]) return fill(anyOf[0]);
  if (type === 'string') return TEXTS[format] ?? 'Something in words';
  if (type === 'number' || type === 'integer') return Math.max(1, schema.minimum ?? 1);
  if (type === 'array') return Array(schema.minItems ?? 0).fill(schema.items && fill(schema.items));
  if (type !== 'object') return type === 'boolean';
  return Object.fromEntries(required.map((name) => [name, fill(properties[name] ?? {})]));
}

/** The least that a rule asks for. Patterns and refinements of whole records may still refuse it. */
export const sampleOf = (rule: ZodType) =>
  fill(z.toJSONSchema(rule, { io: 'input', unrepresentable: 'any' }) as Schema);
