import { NavigationContainerRefContext } from '@react-navigation/native';
import { use } from 'react';

/** Leads away from a screen as the system does, so that a half-written form asks first: see useUnsaved. */
export function useAppNavigation() {
  const navigation = use(NavigationContainerRefContext);
  if (!navigation) throw new Error('There is nowhere to go from here.');
  return navigation;
}
