import { asFields } from '@/shared/basics/looseFields';

import { readJson } from '../core/bodies';
import { digest } from '../core/tokens';
import { type Figures, factsOf, KINDS, type Kind } from './kinds';

/** Content that was read in a worker, with all that is asked of it, so that the server need not parse it. */
export class ReadContent {
  constructor(readonly about: { json: string; mark: string; text: string; figures: Figures }) {}

  /** A fingerprint takes the content's place where requests are compared. */
  toJSON = () => this.about.mark;
}

/** Reads what an editor saves. Besides its content, there is little in it. */
export function readSave({ area, json }: Pick<Kind, 'area'> & { json: Buffer }) {
  const kind = KINDS[area];
  const { [kind.body]: body, ...rest } = asFields(readJson(String(json)));
  if (body === undefined) return { rest };
  const written = JSON.stringify(body);
  return { rest, content: { json: written, mark: digest(written), ...factsOf(kind, body) } };
}
