import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';

import type { WorkProject } from '@/shared/projects';

/**
 * Opens the only project by itself, since whoever asks for the boards means that one. Back then leads to the picker,
 * which does not open it again until somebody has looked at the overview. Gives the function that opens a board.
 */
export function useOnlyBoard(isPicker: boolean, projects: WorkProject[] | undefined, open: (of: WorkProject) => void) {
  const isFocused = useIsFocused();
  const opened = useRef('');
  const openBoard = (project: WorkProject) => {
    if (isPicker) opened.current = project.id;
    open(project);
  };

  const isKnown = projects !== undefined;
  const look = useEffectEvent(() => {
    const [only, ...others] = projects ?? [];
    if (only && others.length === 0 && only.id !== opened.current) openBoard(only);
  });
  useEffect(() => {
    if (!isPicker) opened.current = '';
    else if (isFocused && isKnown) look();
  }, [isPicker, isFocused, isKnown]);
  return openBoard;
}
