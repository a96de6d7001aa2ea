import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import { View } from 'react-native';

import { spacing } from '@/theme/tokens';
import { QuietButton } from '@/ui/QuietButton';

type Props = { id: string; onRestore: () => void; onDelete: () => void };

export const TrashActions = ({ id, onRestore, onDelete }: Props) => (
  <View style={{ flexDirection: 'row', gap: spacing.sm, padding: spacing.md }}>
    <View style={{ flex: 1 }}>
      <QuietButton title="Restore" icon={RotateCcw} onPress={onRestore} testID={`docs-restore-${id}`} />
    </View>
    <View style={{ flex: 1 }}>
      <QuietButton danger title="Delete forever" onPress={onDelete} testID={`docs-delete-${id}`} />
    </View>
  </View>
);
