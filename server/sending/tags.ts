/** A tag stands for what is different in each mail, such as {{first_name}}. */
const TAG = /\{\{\s*([\w.-]+)\s*\}\}/g;

export const tagsIn = (text: string) => [...text.matchAll(TAG)].map(([, name = '']) => name);

/** Puts values in place of their tags. A tag without a value stays, unless there is something else to write. */
export const fillTags = (
  text: string,
  values: Record<string, string>,
  { write = (value: string) => value, otherwise }: { write?: (value: string) => string; otherwise?: string } = {},
) =>
  text.replace(TAG, (tag, name: string) =>
    Object.hasOwn(values, name) ? write(values[name] ?? '') : (otherwise ?? tag),
  );
