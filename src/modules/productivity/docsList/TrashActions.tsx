import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import { View } from 'react-native';

import { spacing } from '@/theme/tokens';
import { QuietButton } from '@/ui/QuietButton';

type Props = { id: string; title: string; onRestore: () => void; onDelete: () => void };

export const TrashActions = ({ id, title, onRestore, onDelete }: Props) => (
  <View style={{ flexDirection: 'row', gap: spacing.sm, padding: spacing.md }}>
    <View style={{ flex: 1 }}>
      <QuietButton title="Restore" of={title} icon={RotateCcw} onPress={onRestore} testID={`docs-restore-${id}`} />
    </View>
    <View style={{ flex: 1 }}>
      <QuietButton danger title="Delete forever" of={title} onPress={onDelete} testID={`docs-delete-${id}`} />
    </View>
  </View>
);
