import { useEffect, useEffectEvent, useRef } from 'react';

/** Where all is saved, an editor goes on with what was written elsewhere, so that it does not write over that. */
export function useRenewal<File extends { updatedAt: string }>(
  file: File,
  isSaved: boolean,
  goOn: (file: File) => void,
) {
  const newest = useRef(file.updatedAt);
  const shown = useRef(file.updatedAt);
  const follow = useEffectEvent((next: File, isSafe: boolean) => {
    if (next.updatedAt < newest.current) return; // An answer that was overtaken by a save.
    newest.current = next.updatedAt;
    if (!isSafe || next.updatedAt === shown.current) return;
    shown.current = next.updatedAt;
    goOn(next);
  });
  useEffect(() => follow(file, isSaved), [file, isSaved]);
}
