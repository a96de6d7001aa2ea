import Undo2 from 'lucide-react-native/icons/undo-2';
import { StyleSheet, View } from 'react-native';

import type { DriveNode } from '@/shared/drive';
import { spacing } from '@/theme/tokens';
import { QuietButton } from '@/ui/QuietButton';

type Props = { node: DriveNode; onRestore: () => void; onDelete: () => void };

export const TrashActions = ({ node: { id, name, canDelete }, onRestore, onDelete }: Props) => (
  <View style={styles.actions}>
    <View style={styles.action}>
      <QuietButton title="Restore" of={name} icon={Undo2} testID={`drive-restore-${id}`} onPress={onRestore} />
    </View>
    {canDelete !== false && (
      <View style={styles.action}>
        <QuietButton title="Delete forever" of={name} danger testID={`drive-delete-${id}`} onPress={onDelete} />
      </View>
    )}
  </View>
);

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', gap: spacing.sm },
  action: { flex: 1 },
});
