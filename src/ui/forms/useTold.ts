import { useEffect } from 'react';

/** Tells the parent of a form whether it holds something unsaved: it asks before it puts another in its place. */
export function useTold(isChanged: boolean, onChange: (isChanged: boolean) => void) {
  useEffect(() => {
    onChange(isChanged);
    return () => onChange(false);
  }, [isChanged, onChange]);
}
