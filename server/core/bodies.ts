import type { IncomingMessage } from 'node:http';

import type { ZodType } from 'zod';

import { withContent } from '@/shared/fields.rules';

import { Refusal, refuse } from './refusals';

const KB = 1024;
/** How large a body may be, in bytes. To read a larger one takes long, and everybody waits meanwhile. */
export const MOST_FROM_STRANGERS = 256 * KB;
const [MOST_FROM_MEMBERS, MOST_CONTENT] = [1024 * KB, 12 * 1024 * KB];

/** The largest body that members may send, by the rule of the request. */
export const mostFromMembers = (rule?: ZodType) =>
  rule && withContent.has(rule) ? MOST_CONTENT : rule ? MOST_FROM_MEMBERS : MOST_FROM_STRANGERS;

/** How many large requests one person may have on their way. Each stands in memory until it is whole. */
const MOST_AT_ONCE = 30;
const onTheirWay = new Map<string, number>();

/** Counts a large request of somebody until it has arrived, or breaks off. */
export function countLarge(who: string, request: IncomingMessage) {
  const others = onTheirWay.get(who) ?? 0;
  if (others >= MOST_AT_ONCE) refuse(429, 'Much is on its way already. Wait a moment, then try again.');
  onTheirWay.set(who, others + 1);
  request.once('close', () => {
    const left = (onTheirWay.get(who) ?? 1) - 1;
    if (left > 0) onTheirWay.set(who, left);
    else onTheirWay.delete(who);
  });
}

type Reader = (json: string) => Promise<unknown>;
const readers = new WeakMap<ZodType, Reader>();
const LARGE = 512 * KB;

/** Has the large requests of a rule read elsewhere, such as in a process beside the server. */
export const readElsewhere = (rule: ZodType, read: Reader) => void readers.set(rule, read);

export const readerOf = (rule: ZodType | undefined, json: string) =>
  rule && json.length > LARGE ? readers.get(rule) : undefined;

/** How deep lists and records may be nested. The database reads no thousand levels. */
const DEEPEST = 500;

/** How many values are parsed at once, which takes some milliseconds. Content is long texts, and few values. */
const MOST_VALUES = 100_000;
/** How many fields a plain form may have. */
const MOST_FIELDS = 2000;

const [QUOTE, ESCAPE, OPEN, CLOSED, COMMA] = [...'"\\{},'].map((sign) => sign.charCodeAt(0));
/** The bit by which "[" and "]" differ from "{" and "}". */
const CURLY = 0x20;

/** Parses somebody's JSON where nobody waits for it, however many values it holds. */
export function readJson(json: string): unknown {
  const fault = faultOf(json, Infinity);
  if (fault) throw fault;
  try {
    return JSON.parse(json);
  } catch {
    return refuse(400, 'This is not JSON.');
  }
}

/** Why a JSON text is refused before it is parsed: that would take long, or nobody could read it again once it is kept. */
export function faultOf(json: string, mostValues = MOST_VALUES) {
  let [depth, values, isQuoted] = [0, 0, false];
  for (let at = 0; at < json.length; at++) {
    const sign = json.charCodeAt(at);
    if (sign === QUOTE) isQuoted = !isQuoted;
    else if (isQuoted) at += sign === ESCAPE ? 1 : 0;
    else if (sign === COMMA && ++values > mostValues) return new Refusal(413, 'This holds too much at once.');
    else if ((sign | CURLY) === CLOSED) depth--;
    else if ((sign | CURLY) === OPEN && ++depth > DEEPEST)
      return new Refusal(400, 'This stands too deep in lists within lists.');
  }
}

/** Reads what a plain page sends. A browser sends a line break as two characters, and counts one. */
export function readForm(form: string) {
  if (form.split('&', MOST_FIELDS + 1).length > MOST_FIELDS) refuse(413, 'This form has too many fields.');
  return Object.fromEntries(
    [...new URLSearchParams(form)].map(([name, text]) => [name, text.replaceAll('\r\n', '\n')]),
  );
}
