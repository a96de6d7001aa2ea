import type { Dispatch, SetStateAction } from 'react';

import { wishOf } from '@/api/goesOnFrom';

import { useForm } from './useForm';
import { useUnsaved } from './useUnsaved';

type Type = Dispatch<SetStateAction<string>>;
export type TypedText = [text: string, type: Type, wish?: string];

/**
 * A text that stands alone, such as a comment. Like a form, it waits for its writer at its place, `note on ${deal.id}`,
 * and names the wish that it belongs to.
 */
export function useTypedText(place: string): TypedText {
  const { values, change } = useForm({ text: '' }, place);
  const type: Type = (next) => change(({ text }) => ({ text: typeof next === 'function' ? next(text) : next }));
  return [values.text, type, wishOf(values)];
}

/** Empties a field whose text was sent: `type(withoutSent(text))`. What somebody has typed meanwhile stays. */
export const withoutSent = (sent: string) => (text: string) => (text === sent ? '' : text);

/**
 * A typed text, as useTypedText gives it, in a field that no form of its screen knows of: whatever leads away from the
 * screen asks first.
 */
export function useUnsavedText(place: string) {
  const [text, type] = useTypedText(place);
  useUnsaved({ isChanged: text.trim() !== '' });
  return [text, type] as const;
}
