import Copy from 'lucide-react-native/icons/copy';
import Pencil from 'lucide-react-native/icons/pencil';

import { OutlineButton, Row } from '../kit';

type Props = { name: string; onEdit: () => void; onCopy: () => void };

export const CardButtons = ({ name, onEdit, onCopy }: Props) => (
  <Row>
    <OutlineButton title="Edit" of={name} icon={Pencil} onPress={onEdit} />
    <OutlineButton title="Make a copy" of={name} icon={Copy} onPress={onCopy} />
  </Row>
);
