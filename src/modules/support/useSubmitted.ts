import { useState } from 'react';

/** A search that waits for the search key. Clearing the field shows everything again at once. */
export function useSubmitted() {
  const [value, setValue] = useState('');
  const [query, setQuery] = useState('');
  return {
    /** The submitted words. */
    query,
    value,
    onChange: (text: string) => {
      setValue(text);
      if (text.trim() === '') setQuery('');
    },
    onSubmit: () => setQuery(value.trim()),
  };
}
