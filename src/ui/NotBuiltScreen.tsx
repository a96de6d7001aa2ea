import { useRoute } from '@react-navigation/native';
import Construction from 'lucide-react-native/icons/construction';

import { EmptyState } from './EmptyState';
import { Page } from './Page';
import type { MenuRouteParams } from './routeParams';

/** Stands in for the screens of a module that are still to come. */
export function NotBuiltScreen({ module }: { module: string }) {
  const params = useRoute().params as MenuRouteParams | undefined;
  return (
    <Page module={module} title={params?.label ?? ''} lead="menu">
      <EmptyState icon={Construction} title={module} body="This part of the suite is not built yet." />
    </Page>
  );
}
