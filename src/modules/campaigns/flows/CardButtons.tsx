import Copy from 'lucide-react-native/icons/copy';
import Pencil from 'lucide-react-native/icons/pencil';

import { OutlineButton } from '@/ui/OutlineButton';
import { SideBySide } from '@/ui/SideBySide';

type Props = { name: string; onEdit: () => void; onCopy: () => void };

export const CardButtons = ({ name, onEdit, onCopy }: Props) => (
  <SideBySide>
    <OutlineButton title="Edit" of={name} icon={Pencil} onPress={onEdit} />
    <OutlineButton title="Make a copy" of={name} icon={Copy} onPress={onCopy} />
  </SideBySide>
);
