import { useForm } from './useForm';

/** A text that stands alone, such as a comment. Like a form, it waits for its writer at its place, `note on ${deal.id}`. */
export function useTypedText(place: string): [text: string, type: (text: string) => void] {
  const { values, change } = useForm({ text: '' }, place);
  return [values.text, (text) => change({ text })];
}
