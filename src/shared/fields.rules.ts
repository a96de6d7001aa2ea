import { type ZodDefault, type ZodObject, type ZodOptional, type ZodRawShape, type ZodType, z } from 'zod';

import { plainName } from './basics/plainName';

// Building blocks for the rules of all areas, beyond the library's own.

/** An id of the form 8-4-4-4-12. The library's uuid() also checks the version inside. */
export const uuid = z.guid;

/**
 * The rules of requests that carry content, such as a document. Every other request is short, and is refused when it is
 * not.
 */
export const withContent = z.registry();

/** A value that nobody checks; its key may be missing. */
export const anyValue = () => z.unknown().optional();

// Where a time cannot be read, that is the only fault named: whether it comes before another one, nobody knows.

export const dateTime = () => z.iso.datetime({ offset: true, abort: true });

export const isoDay = () =>
  z.string().regex(/^\d{4}-\d{2}-\d{2}$/, { error: 'Write the day as 2027-03-31', abort: true });

export const clockTime = () => z.string().regex(/^\d{2}:\d{2}$/, { error: 'Write the time as 09:30', abort: true });

export const endBeforeStart = (path: string) => ({ path: [path], message: 'The end is before the start' });

export const hexColor = (refusal: string) => z.string().regex(/^#(?:[0-9a-fA-F]{3}|[0-9a-fA-F]{6})$/, refusal);

/** A name in addresses: lower-case words joined by hyphens. */
export const SLUG = /^[a-z0-9]+(?:-[a-z0-9]+)*$/;

/** The length of a text in UTF-16 units, as everywhere else in the suite. The library counts whole characters. */
const length = (
  least: number,
  most: number,
  tooShort = least > 1 ? `Use at least ${least} characters` : 'Required',
) => [
  z.refine<string>((value) => value.length >= least, tooShort),
  z.refine<string>((value) => value.length <= most, `Use at most ${most} characters`),
];

/** The longest text of a field that names no length, such as an id, a password or words to search for. */
const LONGEST = 1000;

/** A text of so many characters, the blanks around it included. */
export const text = (least = 0, most = LONGEST, tooShort?: string) =>
  z
    .string()
    .check(...length(least, most, tooShort))
    .meta({ maxLength: most });

/** A name of so many characters, the blanks around it included. */
export const name = (least: number, most: number, tooShort?: string) =>
  z
    .string()
    .overwrite(plainName)
    .check(...length(least, most, tooShort))
    .meta({ maxLength: most });

/** The longest name or title, which stands in lines with other things. */
const LONGEST_TITLE = 500;

/** A text without the blanks around it, then of so many characters. */
export const trimmed = (least = 0, most = LONGEST, tooShort?: string) =>
  z
    .string()
    .overwrite((typed) => (most <= LONGEST_TITLE ? plainName(typed) : typed).trim())
    .check(...length(least, most, tooShort))
    .meta({ maxLength: most });

/** The full stops of other scripts, which addresses take for their own. */
const FULL_STOPS = /[。．｡]/g;

/**
 * A text that mail programs make a link of, in any script: "shop24.com", "t.co/win". A slash alone, as in "Lamps A/S",
 * leads nowhere.
 */
const LINK = /:\/|www\.|\.[^\s.]{2,30}\/|[^\s.]{2}\.[\p{L}\p{M}]{2}/iu;

/** A title without a blank after it, as in "Dr.Smith". It makes no link, even where "dr.smith" would be an address. */
const TITLE = /(?<=^|\s|\.)(dr|prof|mr|mrs|ms|mx|mag|ing|dipl|rev|st|sr|sra|mme|mlle)\.(?=\p{L})/giu;

/** A dot before a capital letter, as in "Ma.Theresa" or "Co.KG". With a blank after it, it makes no link either. */
const ABBREVIATION = /(?<=[^\s.]{2})\.(?=\p{Lu}[\p{L}\p{M}])/gu;

/** The name of a visitor. It stands in letters to whatever address they give, so it may hold no link. */
export const visitorName = (least: number, most: number) =>
  trimmed(least, most)
    .overwrite((name) => name.replace(TITLE, '$1. ').replace(ABBREVIATION, '. '))
    .refine(
      (name) => !LINK.test(name.replace(FULL_STOPS, '.')),
      'Write your name without a web address, and with a space after a dot',
    );

/** An address of so many characters, typed with or without blanks around it. */
export const trimmedEmail = (most: number) => trimmed(0, most).meta({ format: 'email' }).pipe(z.email());

/** An address that people open or that the server calls, so it names no script. */
export const webUrl = () =>
  trimmed(0, 500).pipe(z.url({ protocol: /^https?$/, error: 'Write the address as https://example.com' }));

/** A list of so many ids, or of other words that are never empty. */
export const ids = (least: number, most: number, tooFew?: string, tooMany?: string) =>
  z.array(text(1)).min(least, tooFew).max(most, tooMany);

/** A record of so many values, each under a name of its own. */
export const named = <Value extends ZodType>(value: Value, most: number) =>
  z
    .record(text(0, 100), value)
    .refine((values) => Object.keys(values).length <= most, `Use at most ${most} names`)
    .meta({ maxProperties: most });

/** The fields of a plain page's form: texts under names. */
export const plainForm = named(text(0, 250_000), 2000);

type Undefaulted<Field> = Field extends ZodDefault<infer Inner> | ZodOptional<infer Inner> ? Undefaulted<Inner> : Field;
type Changes<Shape extends ZodRawShape> = { [Name in keyof Shape]: ZodOptional<Undefaulted<Shape[Name]> & ZodType> };

const undefaulted = (field: unknown): ZodType =>
  field instanceof z.ZodDefault || field instanceof z.ZodOptional ? undefaulted(field.unwrap()) : (field as ZodType);

/** The rule for changing a record: every field may be missing, and then stays so. The library's partial() would fill in defaults. */
export function partialOf<Shape extends ZodRawShape>(rule: ZodObject<Shape>) {
  const fields = Object.entries(rule.shape).map(([name, field]) => [name, undefaulted(field).optional()]);
  return z.object(Object.fromEntries(fields) as Changes<Shape>);
}

const FLAGS = new Map<unknown, boolean | undefined>([
  ['true', true],
  ['1', true],
  ['false', false],
  ['0', false],
  ['', undefined],
  [null, undefined],
]);

/** A whole number in a query, where everything is text. */
export const queryNumber = (least: number, most = Infinity) => z.coerce.number().int().min(least).max(most);

/** The part of a long list that is asked for. */
export const page = (most: number) => ({
  limit: queryNumber(1, most).optional(),
  offset: queryNumber(0).optional(),
});

/** A true/false value in a query. */
export const queryBoolean = z
  .preprocess((value) => (FLAGS.has(value) ? FLAGS.get(value) : value), z.boolean().optional())
  .optional();
