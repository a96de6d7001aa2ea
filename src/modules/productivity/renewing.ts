import { useEffect, useEffectEvent, useRef } from 'react';

/** Shows what was written elsewhere, where everything of an editor is saved, so that it does not write over that. */
export function useRenewal<File extends { updatedAt: string }>(
  file: File,
  isSaved: boolean,
  goOn: (file: File) => void,
) {
  const newest = useRef(file.updatedAt);
  const shown = useRef(file.updatedAt);
  const follow = useEffectEvent((next: File, isSafe: boolean) => {
    if (next.updatedAt < newest.current) return; // The answer may have been overtaken by a save.
    newest.current = next.updatedAt;
    if (!isSafe || next.updatedAt === shown.current) return;
    shown.current = next.updatedAt;
    goOn(next);
  });
  useEffect(() => follow(file, isSaved), [file, isSaved]);
}
