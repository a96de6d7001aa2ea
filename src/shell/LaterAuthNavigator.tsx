import type { ComponentType } from 'react';

import { ErrorBox } from '@/ui/ErrorBox';
import { useLoaded } from '@/ui/loading/useLoaded';
import { Screen } from '@/ui/page/Screen';

import { Splash } from './Splash';

const FAILED = 'Could not open the sign-in.';
let loaded: ComponentType | undefined;

export async function loadAuthNavigator() {
  loaded = (await import('./auth/AuthNavigator')).default;
  return loaded;
}

/** The screens for signing in. People who come back signed in do not wait for their code. */
export function LaterAuthNavigator() {
  const { data: AuthNavigator = loaded, error, reload } = useLoaded(['auth'], loadAuthNavigator, FAILED);
  if (AuthNavigator) return <AuthNavigator />;
  if (!error) return <Splash />;
  return (
    <Screen>
      <ErrorBox text={FAILED} onRetry={reload} />
    </Screen>
  );
}
