import Globe from 'lucide-react-native/icons/globe';

import { apiClient } from '@/api/client';
import type { ShopStore } from '@/shared/shop';
import { ErrorLine } from '@/ui/ErrorLine';
import { GoldButton } from '@/ui/GoldButton';
import { useAction } from '@/ui/loading/useAction';
import { OutlineButton } from '@/ui/OutlineButton';

import { showStore } from '../useShopStore';

/** Opens the store to buyers, or closes it. */
export function PublishButton({ store }: { store: ShopStore }) {
  const { published, checks } = store;
  const publish = useAction(
    async () => showStore(await apiClient.shopPublishStore(store)),
    'The storefront could not be published.',
  );
  const unpublish = useAction(
    async () => showStore(await apiClient.shopUnpublishStore()),
    'The storefront could not be unpublished.',
  );
  return (
    <>
      {published ? (
        <OutlineButton title="Unpublish store" busy={unpublish.running && 'Working…'} onPress={unpublish.run} />
      ) : (
        <GoldButton
          icon={Globe}
          title="Publish store"
          busy={publish.running && 'Publishing…'}
          disabled={!Object.values(checks).every(Boolean)}
          onPress={publish.run}
        />
      )}
      <ErrorLine text={published ? unpublish.error : publish.error} />
    </>
  );
}
