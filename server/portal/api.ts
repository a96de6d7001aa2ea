import { asFields, type Fields } from '@/shared/looseFields';

import { refuse } from '../core/refusals';

const listOf = (value: unknown) => (Array.isArray(value) ? value : []);
const textOf = (value: unknown) => (typeof value === 'string' ? value.trim() : '');

export type Parameter = { name: string; place: string; type: string; required: boolean };
export type Operation = {
  method: string;
  path: string;
  summary: string;
  /** As the document names it, or an empty text. */
  operationId: string;
  parameters: Parameter[];
  takesBody: boolean;
  answers: boolean;
  /** All that the document says of it, to be compared with another version. */
  source: unknown;
};
export type Api = { operations: Operation[]; serverUrl?: string };

const METHODS = ['get', 'put', 'post', 'delete', 'options', 'head', 'patch', 'trace'];

function parse(text: string): Fields {
  let document: Fields = {};
  try {
    document = asFields(JSON.parse(text));
  } catch {
    refuse(400, 'This is not JSON. Paste the OpenAPI document as JSON, not as YAML.');
  }
  if (!textOf(document.openapi).startsWith('3.')) refuse(400, 'This JSON is not an OpenAPI 3 document.');
  return document;
}

/** Finds what "#/components/parameters/Page" stands for. */
function resolver(document: Fields) {
  return function resolve(value: unknown, steps = 8): Fields {
    const fields = asFields(value);
    const place = textOf(fields.$ref);
    if (!place.startsWith('#/') || steps === 0) return fields;
    const names = place.slice(2).split('/');
    const found = names.reduce<unknown>(
      (at, name) => asFields(at)[name.replaceAll('~1', '/').replaceAll('~0', '~')],
      document,
    );
    return resolve(found, steps - 1);
  };
}

/** Reads an OpenAPI document in JSON. Whatever in it is not as it should be counts as missing. */
export function readApi(text: string): Api {
  const document = parse(text);
  const resolve = resolver(document);

  const readParameters = (given: unknown[]) => {
    const parameters = given.map((value): Parameter => {
      const { name, in: place, required, schema } = resolve(value);
      const { type } = resolve(schema);
      return { name: textOf(name), place: textOf(place), type: textOf(type), required: required === true };
    });
    // An operation's own parameter replaces that of its path.
    return [...new Map(parameters.map((parameter) => [`${parameter.place} ${parameter.name}`, parameter])).values()];
  };

  const operations = Object.entries(asFields(document.paths)).flatMap(([path, value]) => {
    const item = resolve(value);
    const methods = Object.keys(item).filter((method) => METHODS.includes(method.toLowerCase()));
    return methods.map((method): Operation => {
      const operation = asFields(item[method]);
      const shared = listOf(item.parameters);
      return {
        method,
        path,
        summary: textOf(operation.summary),
        operationId: textOf(operation.operationId),
        parameters: readParameters([...shared, ...listOf(operation.parameters)]),
        takesBody: operation.requestBody !== undefined,
        answers: Object.keys(asFields(operation.responses)).length > 0,
        source: [shared, operation],
      };
    });
  });
  const serverUrl = textOf(asFields(listOf(document.servers)[0]).url);
  return { operations, ...(serverUrl && { serverUrl }) };
}

/** The names that a path leaves open: "/lamps/{id}" has an id. */
export const openNames = (path: string) => [
  ...new Set([...path.matchAll(/\{([^{}]+)\}/g)].map(([, name = '']) => name)),
];

/** What an operation is called where the document gives it no name: "get lamps id". */
export const nameOf = ({ operationId, method, path }: Operation) =>
  operationId || [method, ...path.split(/[^A-Za-z0-9]+/)].filter(Boolean).join(' ');
