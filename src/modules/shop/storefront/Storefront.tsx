import { useRef, useState } from 'react';
import { type TextInput, View } from 'react-native';

import { keysGoTo } from '@/platform/keys/keysGoOn';
import type { ShopStore } from '@/shared/shop';
import { PageTitle } from '@/ui/page/PageTitle';

import { readyCount, stepsHeadline } from '../format';
import type { ShopScreenProps } from '../routes';
import { CHECKS, type Remedy } from './checks';
import { HostnameCard } from './HostnameCard';
import { PublishButton } from './PublishButton';
import { PublishChecks } from './PublishChecks';
import { ReadyRing } from './ReadyRing';
import { StoreDetails } from './StoreDetails';
import { Summary } from './Summary';
import { useFacts } from './useFacts';

type Props = {
  store: ShopStore;
  moveTo: (top: number) => void;
  navigation: ShopScreenProps<'ShopStorefront'>['navigation'];
};

/** How far the store is, what it still needs, and what goes on in it. */
export function Storefront({ store, moveTo, navigation }: Props) {
  const [hostnameTop, setHostnameTop] = useState(0);
  const hostnameField = useRef<TextInput>(null);
  const { hostnames = [], domains, ...figures } = useFacts() ?? {};
  const { checks, published } = store;
  const ready = readyCount(checks);
  const mend = (remedy: Remedy) => {
    if (remedy === 'Map a hostname') {
      moveTo(hostnameTop);
      keysGoTo(hostnameField.current);
    } else navigation.navigate(remedy === 'Add a product' ? 'ShopProducts' : 'ShopSettings');
  };
  return (
    <>
      <ReadyRing ready={ready} total={CHECKS.length} />
      <PageTitle
        kicker="Storefront"
        title={stepsHeadline(CHECKS.length - ready, published)}
        lede={
          published
            ? 'Buyers can see the catalog on your verified hostname.'
            : 'Buyers see the catalog only after you publish. Map a hostname you own and add your policies, then publish.'
        }
      />
      <PublishButton store={store} />
      <PublishChecks store={store} onMend={mend} />
      <View onLayout={({ nativeEvent }) => setHostnameTop(nativeEvent.layout.y)}>
        <HostnameCard field={hostnameField} store={store} hostnames={hostnames} domains={domains} />
      </View>
      <StoreDetails store={store} />
      <Summary {...figures} onOpenOrders={() => navigation.navigate('ShopOrders')} />
    </>
  );
}
