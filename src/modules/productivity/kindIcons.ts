import FileText from 'lucide-react-native/icons/file-text';
import Presentation from 'lucide-react-native/icons/presentation';
import Table2 from 'lucide-react-native/icons/table-2';

export const KIND_ICONS = { doc: FileText, sheet: Table2, slide: Presentation };
