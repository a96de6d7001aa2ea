import { type Api, nameOf, type Operation, type Parameter } from '../api';
import { inputsOf } from './inputs';
import { identifiers } from './names';

const TYPES = new Map([
  ['integer', 'number'],
  ['number', 'number'],
  ['boolean', 'boolean'],
  ['string', 'string'],
]);

const head = (serverUrl: string) => `export type ClientOptions = {
  baseUrl?: string;
  /** Go with every request, such as an authorization. */
  headers?: Record<string, string>;
};

type Values = Record<string, unknown>;
type Input = { path?: Values; query?: Values; headers?: Values; body?: unknown };

const given = (values: Values = {}) => Object.entries(values).filter(([, value]) => value !== undefined);

export class ApiError extends Error {
  status: number;
  body: string;

  constructor(status: number, body: string) {
    super('The server answered with status ' + status);
    this.status = status;
    this.body = body;
  }
}

export class Client {
  #options: ClientOptions;

  constructor(options: ClientOptions = {}) {
    this.#options = options;
  }

  async #send<Answer>(method: string, path: string, input: Input): Promise<Answer> {
    const { baseUrl = ${serverUrl}, headers = {} } = this.#options;
    const place = path.replace(/\\{([^{}]+)\\}/g, (_, name) => encodeURIComponent(String(input.path?.[name])));
    const query = new URLSearchParams(given(input.query).flatMap(([name, value]) => [value].flat().map((one) => [name, String(one)])));
    const texts = given(input.headers).map(([name, value]) => [name, String(value)]);
    const answer = await fetch(baseUrl.replace(/\\/$/, '') + place + (query.size > 0 ? '?' + query : ''), {
      method,
      headers: {
        ...(input.body !== undefined && { 'content-type': 'application/json' }),
        ...headers,
        ...Object.fromEntries(texts),
      },
      body: input.body === undefined ? undefined : JSON.stringify(input.body),
    });
    const text = await answer.text();
    if (!answer.ok) throw new ApiError(answer.status, text);
    return answer.headers.get('content-type')?.includes('json') ? JSON.parse(text) : (text as Answer);
  }
`;

const literal = (text: string) => JSON.stringify(text);

/** One group of what a method takes: path: { "id": string }. */
function group(name: string, parameters: Parameter[]) {
  if (parameters.length === 0) return [];
  const fields = parameters.map(
    (parameter) =>
      `${literal(parameter.name)}${parameter.required ? '' : '?'}: ${TYPES.get(parameter.type) ?? 'unknown'}`,
  );
  return [`${name}${parameters.some(({ required }) => required) ? '' : '?'}: { ${fields.join('; ')} }`];
}

function method(operation: Operation, name: string) {
  const { path, query, header } = inputsOf(operation);
  const groups = [
    ...group('path', path),
    ...group('query', query),
    ...group('headers', header),
    ...(operation.takesBody ? ['body?: unknown'] : []),
  ];
  const isNeeded = [...path, ...query, ...header].some(({ required }) => required);
  const input = groups.length > 0 ? `input: { ${groups.join('; ')} }${isNeeded ? '' : ' = {}'}` : '';
  return `
  ${name}<Answer = unknown>(${input}): Promise<Answer> {
    return this.#send<Answer>(${literal(operation.method.toUpperCase())}, ${literal(operation.path)}, ${input ? 'input' : '{}'});
  }
`;
}

/** A client of an API in TypeScript. Names and texts of its description stand in it as literals alone. */
export function typescriptClient({ operations, serverUrl = '' }: Api) {
  const name = identifiers('camel', new Set(['constructor']));
  return `${head(literal(serverUrl))}${operations.map((operation) => method(operation, name(nameOf(operation)))).join('')}}\n`;
}
