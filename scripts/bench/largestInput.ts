import type { ZodType } from 'zod';

import { type Schema, schemaOf } from '../../server/testing/sample';

/** Ids and other references of this organisation, by the names of the fields that hold them. */
export type Known = Map<string, unknown>;

const [WORDS, LATER] = ['A lamp of glass. ', /^(end|to|until|due|scheduledEnd)/];

const FORMATS: Record<string, string> = {
  email: 'somebody@lumen.test',
  uuid: '00000000-0000-4000-8000-000000000000',
  uri: 'https://lumen.test',
};

/** One of them has the shape that a pattern asks for. */
const SHAPES = ['lamp', 'LAMP', '/lamp', '2027-03-31', '2027-03', '09:30', '100', '#1e3a8a', 'USD', 'US', 'lamp.test'];

const PARAGRAPH = { type: 'paragraph', content: [{ type: 'text', text: WORDS.repeat(10) }] };
/** What editors save is looked at by nobody before it is kept, so its size is all that counts. */
const CONTENTS: Record<string, (bytes: number) => unknown> = {
  content: (bytes) => ({ type: 'doc', content: Array(Math.floor(bytes / 250)).fill(PARAGRAPH) }),
  workbook: (bytes) => ({
    sheets: [
      {
        id: 'one',
        name: 'One',
        cells: Object.fromEntries(
          Array.from({ length: Math.floor(bytes / 40) }, (_, at) => [
            `${String.fromCharCode(65 + (at % 26))}${1 + Math.floor(at / 26)}`,
            { value: `Lamp ${at}` },
          ]),
        ),
      },
    ],
  }),
};

/** Makes the largest input of so many bytes that a rule lets through. What the rule refines may still refuse it. */
export function largestInput(rule: ZodType, bytes: number, known: Known): unknown {
  let left = bytes * 0.9;
  let count = 0;
  const take = (text: string) => {
    left -= text.length + 4;
    return text;
  };

  function write(name: string, { format = '', pattern, maxLength = 0 }: Schema) {
    const reference = known.get(name);
    if (typeof reference === 'string') return take(reference);
    if (format === 'date-time') return take(LATER.test(name) ? '2027-03-31T10:00:00.000Z' : '2027-03-31T09:00:00.000Z');
    if (format === 'email') return take(`somebody${++count}@lumen.test`);
    if (FORMATS[format]) return take(FORMATS[format]);
    const fits = pattern ? SHAPES.find((shape) => new RegExp(pattern).test(shape)) : undefined;
    const length = Math.max(0, Math.min(maxLength, left));
    return take(fits ?? `${++count} ${WORDS.repeat(length / WORDS.length + 1)}`.slice(0, length).trim());
  }

  function fill(name: string, asked: Schema): unknown {
    const { type, enum: choices, anyOf, allOf, properties = {}, items = {}, additionalProperties } = asked;
    if (asked.const !== undefined) return asked.const;
    if (choices) return choices[0];
    const [option] = anyOf ?? allOf ?? [];
    if (option) return fill(name, option);
    if (type === 'string') return write(name, asked);
    if (type === 'integer' || type === 'number') {
      const { minimum = 0, maximum = 1 } = asked;
      return maximum < 1e6 ? maximum : Math.max(1, minimum);
    }
    if (type === 'boolean') return true;
    if (type === 'array') {
      const list: unknown[] = [];
      while (list.length < (asked.maxItems ?? 0) && left > 0) list.push(fill(name.replace(/s$/, ''), items));
      return list;
    }
    if (type !== 'object') return CONTENTS[name]?.(left);
    const record = Object.fromEntries(Object.entries(properties).map(([field, part]) => [field, fill(field, part)]));
    if (typeof additionalProperties === 'object')
      for (let at = 0; at < (asked.maxProperties ?? 0) && left > 0; at++)
        record[`name${at}`] = fill('value', additionalProperties);
    return record;
  }
  return fill('', schemaOf(rule));
}
