/*
 * Takes the routes that the test server has registered under /api/v1 and holds them to common
 * rules, so a new route is covered without being listed here. Most tests knock on the doors with
 * input sampled from the route's own schema, while one only reads the schemas. Answers are boiled
 * down to door, status, message and issues. The tests filter out the offenders and expect an empty
 * list, so a failure names the doors concerned.
 */
import type { InjectOptions } from 'fastify';
import { expect, test } from 'vitest';

import { isFields } from '@/shared/basics/looseFields';

import type { Door } from './core/doors';
import { signIn } from './testing/client';
import { type Schema, sampleOf, schemaOf } from './testing/sample';
import { testServer } from './testing/testServer';

const server = await testServer();
const owner = await signIn(server);
const member = await signIn(server, 'jun@wickford.test');

/**
 * Fastify can add a HEAD route beside a GET one, which would only repeat the same door. Routes
 * without an access rule in their config are left out too.
 */
const doors = server.routes
  .map(({ method, url, config }) => ({ method: String(method), url, ...(config as unknown as Door) }))
  .filter(({ url, method, access }) => url.startsWith('/api/v1') && method !== 'HEAD' && access);
const forMembers = doors.filter(({ access }) => access !== 'everybody');
const takesBody = ({ method, rule }: (typeof doors)[number]) => rule && !['GET', 'DELETE'].includes(method);

/** Asks for something that this organisation does not have. */
async function knock({ method, url, rule }: (typeof doors)[number], token: string | null, input?: unknown) {
  // Only a missing input falls back to a sample. A door without a rule then has nothing to sample
  // and is asked without a body or query.
  const given = input ?? (rule && sampleOf(rule));
  const answer = await server.app.inject({
    method,
    url: url.replace(/:\w+/g, '00000000-0000-4000-8000-000000000000'),
    headers: { ...(token && { authorization: `Bearer ${token}` }), 'content-type': 'application/json' },
    ...(method === 'GET' || method === 'DELETE' ? { query: given } : { payload: JSON.stringify(given) }),
  } as InjectOptions);
  const text = answer.headers['content-type']?.toString().includes('json') ? answer.json() : {};
  return { door: `${method} ${url}`, status: answer.statusCode, message: text.message, issues: text.issues };
}

const knockAll = async (which: typeof doors, token: string | null, input?: unknown) => {
  const answers = [];
  // Waits for one answer before the next request, so the requests do not overlap in the shared
  // store and the answers keep the order of the doors.
  for (const door of which) answers.push(await knock(door, token, input));
  return answers;
};

test('without a token no door opens', async () => {
  const answers = await knockAll(forMembers, null);
  // With no doors at all the next check would pass as well, so this makes sure that some were
  // found.
  expect(answers.length).toBeGreaterThan(10);
  expect(answers.filter(({ status, message }) => status !== 401 || !message)).toEqual([]);
});

test('the administration is closed to members, in words', async () => {
  const administration = doors.filter(({ access }) => typeof access === 'object' && access.module === 'admin');
  const answers = await knockAll(administration, member.accessToken);
  expect(answers.filter(({ status, message }) => status !== 403 || !message)).toEqual([]);
});

test('a body that is none is refused with its issues', async () => {
  const answers = await knockAll(doors.filter(takesBody), owner.accessToken, 7);
  expect(answers.filter(({ status, issues }) => status !== 400 || !issues?.length)).toEqual([]);
});

test('a request says of all that it can hold how much that may be', () => {
  // Gives the schema itself and then, level by level, the objects and arrays inside it. Containers
  // such as properties are visited too, but a field called type holds a schema there and not a
  // word like “array”, so it is not mistaken for a limitless part.
  const partsOf = (schema: object): Schema[] => [
    schema,
    ...Object.values(schema).flatMap((part) => (isFields(part) || Array.isArray(part) ? partsOf(part) : [])),
  ];
  // A string with maxLength 200 passes, and so does one with an enum. A bare string is endless, as
  // is an array without maxItems.
  const isEndless = ({ type, ...schema }: Schema) =>
    (type === 'array' && schema.maxItems === undefined) ||
    (type === 'object' && schema.additionalProperties && schema.maxProperties === undefined) ||
    (type === 'string' &&
      ['maxLength', 'enum', 'const', 'format', 'pattern', 'allOf'].every((limit) => !(limit in schema)));
  const endless = doors.flatMap(({ method, url, rule }) =>
    rule && partsOf(schemaOf(rule)).some(isEndless) ? `${method} ${url}` : [],
  );
  expect(endless).toEqual([]);
});

test('what the organisation does not have is refused in words, and nothing breaks the server', async () => {
  const answers = await knockAll(doors, owner.accessToken);
  expect(answers.filter(({ status, message }) => status >= 500 || (status >= 400 && !message))).toEqual([]);
  // A door whose address ends in a parameter asks for one particular thing, so it has to refuse
  // the made-up id. One that ends in “/:id/versions” does not match and may answer with success.
  const isOne = ({ door }: { door: string }) => /\/:\w+$/.test(door);
  expect(answers.filter((answer) => isOne(answer) && answer.status < 400)).toEqual([]);
});

test('neither does what no keyboard writes', async () => {
  const answers = [];
  // The sample text holds a null character, half of a surrogate pair and a double quote. A refusal
  // is fine here; only a status from 500 on fails the test.
  for (const door of doors)
    answers.push(await knock(door, owner.accessToken, door.rule && sampleOf(door.rule, 'a\0b \ud83d "')));
  expect(answers.filter(({ status }) => status >= 500)).toEqual([]);
});
