import Copy from 'lucide-react-native/icons/copy';
import Pencil from 'lucide-react-native/icons/pencil';

import { OutlineButton, Row } from '../kit';

export const CardButtons = ({ onEdit, onCopy }: { onEdit: () => void; onCopy: () => void }) => (
  <Row>
    <OutlineButton title="Edit" icon={Pencil} onPress={onEdit} />
    <OutlineButton title="Make a copy" icon={Copy} onPress={onCopy} />
  </Row>
);
