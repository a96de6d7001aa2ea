import { type Operation, openNames } from '../api';

/** What a call of an operation needs. The names in its path are needed, described or not. */
export function inputsOf({ path, parameters }: Operation) {
  const at = (place: string) => parameters.filter((parameter) => parameter.place === place && parameter.name !== '');
  const inPath = openNames(path).map((name) => {
    const described = at('path').find((parameter) => parameter.name === name);
    return { name, place: 'path', type: described?.type || 'string', required: true };
  });
  return { path: inPath, query: at('query'), header: at('header') };
}
