import { StyleSheet, View } from 'react-native';

import { apiClient } from '@/api/client';
import type { DriveNode } from '@/shared/drive';
import { spacing } from '@/theme/tokens';
import { Sheet } from '@/ui/dialogs/Sheet';
import { useLoaded } from '@/ui/loading/useLoaded';
import { ScrollArea } from '@/ui/page/ScrollArea';
import { QuietButton } from '@/ui/QuietButton';

import { AccessList } from './AccessList';
import { ShareForm } from './ShareForm';
import { ShareLink } from './ShareLink';

type Props = { node: DriveNode; onClose: () => void; onChanged: () => void };

/** Who can open a file or folder, and the ways to change that. */
export function ShareModal({ node, onClose, onChanged }: Props) {
  const ask = () => apiClient.listDriveShares(node.id);
  const {
    data: shares = [],
    loading,
    error,
    show,
  } = useLoaded(['drive', 'shares', node.id], ask, 'Could not load shares.');
  /** Makes a change. The server answers each with the whole list. */
  const change = async (answer: ReturnType<typeof ask>) => {
    show(await answer);
    onChanged();
  };
  return (
    <Sheet tall title={`Share “${node.name}”`} onClose={onClose}>
      <ScrollArea contentContainerStyle={styles.page}>
        <ShareLink node={node} onChanged={onChanged} />
        <ShareForm onShare={(share) => change(apiClient.shareDriveNode(node.id, share))} />
        <AccessList
          shares={shares}
          loading={loading}
          error={error}
          onRemove={(principal) => change(apiClient.unshareDriveNode(node.id, principal))}
        />
      </ScrollArea>
      <View style={styles.foot}>
        <QuietButton title="Close" onPress={onClose} />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  page: { gap: spacing.xxl, padding: spacing.xl },
  foot: { paddingTop: spacing.sm, paddingHorizontal: spacing.xl },
});
