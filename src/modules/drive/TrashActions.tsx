import Undo2 from 'lucide-react-native/icons/undo-2';

import type { DriveNode } from '@/shared/drive';
import { QuietButton } from '@/ui/QuietButton';
import { SideBySide } from '@/ui/SideBySide';

type Props = { node: DriveNode; onRestore: () => void; onDelete: () => void };

export const TrashActions = ({ node: { id, name, canDelete }, onRestore, onDelete }: Props) => (
  <SideBySide wide>
    <QuietButton title="Restore" of={name} icon={Undo2} testID={`drive-restore-${id}`} onPress={onRestore} />
    {canDelete !== false && (
      <QuietButton title="Delete forever" of={name} danger testID={`drive-delete-${id}`} onPress={onDelete} />
    )}
  </SideBySide>
);
