import { useEffect } from 'react';

/** Tells the screen whether a form holds something that is not saved: the screen asks before it puts another in its place. */
export function useReported(isUnsaved: boolean, onUnsaved: (isUnsaved: boolean) => void) {
  useEffect(() => onUnsaved(isUnsaved), [isUnsaved, onUnsaved]);
}
