import { useRoute } from '@react-navigation/native';
import Construction from 'lucide-react-native/icons/construction';

import { BarFrame } from './BarFrame';
import { EmptyState } from './EmptyState';
import { MenuButton } from './MenuButton';
import type { MenuRouteParams } from './routeParams';
import { Screen } from './Screen';

/** Stands in for the screens of a module that are still to come. */
export function NotBuiltScreen({ module }: { module: string }) {
  const params = useRoute().params as MenuRouteParams | undefined;
  return (
    <Screen>
      <BarFrame title={module} subtitle={params?.label} button={<MenuButton />} />
      <EmptyState icon={Construction} title={module} body="This part of the suite is not built yet." />
    </Screen>
  );
}
