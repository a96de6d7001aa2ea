import { fieldInWords } from '@/shared/screenWords';
import { choose } from '@/ui/dialogs/dialogs';
import { loadMembers } from '@/ui/lists/useMembers';

import { type FieldContext, inWordsApart } from './collisionWords';

/** Three states of one thing: before, as the other person has it, and as this one has it. */
export type Versions<Thing = unknown> = { before: Thing; theirs: Thing; own: Thing };
export const each = <Thing, Part>(
  { before, theirs, own }: Versions<Thing>,
  read: (thing: Thing) => Part,
): Versions<Part> => ({
  before: read(before),
  theirs: read(theirs),
  own: read(own),
});

/** Is thrown when the person has chosen neither version, and goes on with their own. */
export class Undecided extends Error {}

/** Asks which version holds. `together` names the fields of two versions that say one thing. */
export async function ask<Thing>(
  place: FieldContext,
  { theirs, own }: Versions<Thing>,
  together = [place.field],
): Promise<Thing> {
  const { path, record } = place;
  if (together.some((field) => /Ids?$/.test(field))) await loadMembers(); // Most ids are people's.
  const labels = together.map((field) => `“${fieldInWords(field, path)}”`).join(' and ');
  const have = together.length > 1 ? 'have' : 'has';
  const title = `${labels}${record ? ` of “${record}”` : ''} ${have} changed elsewhere meanwhile`;
  const [other, mine] = inWordsApart(place, theirs, own, 'What you have chosen');
  // The other one may have been a colleague, or the same person on another device.
  const choice = await choose(title, `There now:\n${other}\n\nYours:\n${mine}`, ['Keep mine', 'Take the other']);
  if (!choice) throw new Undecided();
  return choice === 'Keep mine' ? own : theirs;
}
