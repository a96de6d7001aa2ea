import { useRoute } from '@react-navigation/native';
import Construction from 'lucide-react-native/icons/construction';

import { EmptyState } from './EmptyState';
import type { MenuRouteParams } from './routeParams';
import { Screen } from './Screen';
import { TopBar } from './TopBar';

/** Stands in for the screens of a module that are still to come. */
export function NotBuiltScreen({ module }: { module: string }) {
  const params = useRoute().params as MenuRouteParams | undefined;
  return (
    <Screen>
      <TopBar title={module} subtitle={params?.label} />
      <EmptyState icon={Construction} title={module} body="This part of the suite is not built yet." />
    </Screen>
  );
}
