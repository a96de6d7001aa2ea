import { useEffect } from 'react';

/** Tells whoever shows a form whether it holds something unsaved: they ask before they put another in its place. */
export function useTold(isChanged: boolean, onChange: (isChanged: boolean) => void) {
  useEffect(() => {
    onChange(isChanged);
    return () => onChange(false);
  }, [isChanged, onChange]);
}
