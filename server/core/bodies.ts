import { promisify } from 'node:util';

import type { FastifyInstance, FastifyRequest } from 'fastify';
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

type Reader = (json: Buffer, who: string) => Promise<unknown>;
const readers = new WeakMap<ZodType, Reader>();
const LARGE = 512 * KB;

/** Has the large requests of a rule read elsewhere, such as in a process beside the server. */
export const readElsewhere = (rule: ZodType, read: Reader) => void readers.set(rule, read);

export const readerOf = (rule: ZodType | undefined, body: unknown) =>
  rule && Buffer.isBuffer(body) && body.length > LARGE ? readers.get(rule) : undefined;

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
function readForm(form: string) {
  if (form.split('&', MOST_FIELDS + 1).length > MOST_FIELDS) refuse(413, 'This form has too many fields.');
  return Object.fromEntries(
    [...new URLSearchParams(form)].map(([name, text]) => [name, text.replaceAll('\r\n', '\n')]),
  );
}

const FORM = 'application/x-www-form-urlencoded';
/** Whether a plain page sends a request, and a person reads the answer itself. */
export const isForm = ({ headers }: FastifyRequest) => headers['content-type']?.startsWith(FORM) ?? false;

/** Has bodies wait as bytes until their sender's turn: these lie outside of the memory for texts and records. */
export const takeBytes = (app: FastifyInstance) =>
  app.addContentTypeParser(['application/json', FORM], { parseAs: 'buffer' }, async (_: unknown, body: Buffer) => body);

/** Reads the bytes of a body. Many requests name a content type and carry none. */
export async function readBody(request: FastifyRequest, body: Buffer): Promise<unknown> {
  if (body.length === 0) return;
  const text = String(body);
  if (isForm(request)) return readForm(text);
  const fault = faultOf(text);
  if (fault) throw fault;
  return promisify(request.server.getDefaultJsonParser('error', 'error'))(request, text);
}
