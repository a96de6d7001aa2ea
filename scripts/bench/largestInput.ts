import type { ZodType } from 'zod';

import { type Schema, schemaOf } from '../../server/testing/sample';

/** What the organisation has, so that a request can name it. */
export type Known = {
  /** Ids by the names of the fields that hold them. */
  ids: Map<string, string>;
  people: { id: string; email: string }[];
  /** The id of somebody who may open everything. */
  ownerId: string;
  /** What texts say, again and again. */
  words: string;
};

export const WORDS = 'A lamp of glass. ';
const LATER = /^(end|to|until|due|scheduledEnd)/;
const IS_ID = /^id$|Ids?$/;
const IS_PERSON = /^(user|member|memberUser|staff|owner|assignee|watcher|reader|attendee|inviteUser|coHostUser)Ids?$/;

/** A text of so many parts. */
const many = (count: number, write: (at: number) => string) =>
  Array.from({ length: count }, (_, at) => write(at)).join('');

const fillWith = (words: string, length: number) => words.repeat(length / words.length + 1).slice(0, length);

/** Long texts have headings, as in a handbook. */
const longText = (words: string, length: number) =>
  many(length / 5000, (at) => `# /page-${at} | Page ${at}\n\n${fillWith(words, 4950)}\n\n`).slice(0, length);

/** Texts that mean something to a program. */
const TEXTS: Record<string, (length: number) => string> = {
  csv: () => many(10_000, (at) => `reader${at}@lumen.test,Kim,vip|new\n`),
  document: () =>
    JSON.stringify({
      openapi: '3.0.3',
      paths: Object.fromEntries(
        Array.from({ length: 1900 }, (_, at) => [
          `/lamps/{id}/${at}`,
          { get: { summary: WORDS, responses: { 200: {} } } },
        ]),
      ),
    }),
  definitionJson: () =>
    JSON.stringify({
      trigger: { type: 'joined' },
      steps: Array(500).fill({ type: 'send', subject: 'Lamps', html: WORDS.repeat(8) }),
    }),
  segmentJson: () => '{"tags":["vip"]}',
  blocksJson: (length) => JSON.stringify(Array(Math.floor(length / 60)).fill({ type: 'text', text: WORDS })),
  domain: () => 'mail.lumen.test',
  principal: () => 'org',
};

const FORMATS: Record<string, string> = {
  email: 'somebody@lumen.test',
  uuid: '00000000-0000-4000-8000-000000000000',
  uri: 'https://lumen.test',
};

/** Short texts, one of which has the shape that a pattern asks for. */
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

  function write(name: string, isOne: boolean, { format = '', pattern, maxLength = 0 }: Schema) {
    const person = known.people[++count % known.people.length];
    if (IS_PERSON.test(name) && person) return take(isOne ? known.ownerId : person.id);
    const reference = known.ids.get(name) ?? TEXTS[name]?.(maxLength);
    if (reference) return take(reference);
    if (format === 'date-time') return take(LATER.test(name) ? '2027-03-31T10:00:00.000Z' : '2027-03-31T09:00:00.000Z');
    if (format === 'email') return take(person?.email ?? '');
    if (FORMATS[format]) return take(FORMATS[format]);
    if (/(url|link)$/i.test(name)) return take('https://lumen.test/lamps');
    if (/date$/i.test(name)) return take('2027-03-31');
    if (maxLength === 2 || maxLength === 3) return take(maxLength === 2 ? 'DE' : 'USD');
    const fits = pattern ? SHAPES.find((shape) => new RegExp(pattern).test(shape)) : undefined;
    const length = Math.max(0, Math.min(maxLength, left));
    if (length >= 100_000) return take(longText(known.words, length));
    return take(fits ?? `${count} ${fillWith(known.words, length)}`.slice(0, length).trim());
  }

  function fill(name: string, asked: Schema, isOne = true): unknown {
    const {
      type,
      enum: choices,
      anyOf,
      allOf,
      properties = {},
      required = [],
      items = {},
      additionalProperties,
    } = asked;
    if (asked.const !== undefined) return asked.const;
    if (choices) return choices[0];
    const [option] = anyOf ?? allOf ?? [];
    if (option) return fill(name, option, isOne);
    if (type === 'string') return write(name, isOne, asked);
    if (type === 'integer' || type === 'number') {
      const { minimum = 0, maximum = 1 } = asked;
      return maximum < 1e6 ? maximum : Math.max(1, minimum);
    }
    if (type === 'boolean') return true;
    if (type === 'array') {
      const list: unknown[] = [];
      while (list.length < (asked.maxItems ?? 0) && left > 0) list.push(fill(name.replace(/s$/, ''), items, false));
      return list;
    }
    if (type !== 'object') return CONTENTS[name]?.(left);
    // Optional ids are left out where nothing is known to have them.
    const isNamed = (field: string) =>
      !IS_ID.test(field) || IS_PERSON.test(field) || known.ids.has(field.replace(/s$/, '')) || required.includes(field);
    const fields = Object.entries(properties).filter(([field]) => isNamed(field));
    const record = Object.fromEntries(fields.map(([field, part]) => [field, fill(field, part)]));
    if (typeof additionalProperties === 'object')
      for (let at = 0; at < (asked.maxProperties ?? 0) && left > 0; at++)
        record[`name${at}`] = fill('value', additionalProperties);
    return record;
  }
  return fill('', schemaOf(rule));
}
