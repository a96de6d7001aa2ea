import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import { View } from 'react-native';

import { spacing } from '@/theme/tokens';
import { QuietButton } from '@/ui/QuietButton';
import { SideBySide } from '@/ui/SideBySide';

type Props = { id: string; title: string; onRestore: () => void; onDelete: () => void };

export const TrashActions = ({ id, title, onRestore, onDelete }: Props) => (
  <View style={{ padding: spacing.md }}>
    <SideBySide wide>
      <QuietButton title="Restore" of={title} icon={RotateCcw} onPress={onRestore} testID={`docs-restore-${id}`} />
      <QuietButton danger title="Delete forever" of={title} onPress={onDelete} testID={`docs-delete-${id}`} />
    </SideBySide>
  </View>
);
