import { useNavigation } from '@react-navigation/native';
import HardDrive from 'lucide-react-native/icons/hard-drive';
import Image from 'lucide-react-native/icons/image';
import StickyNote from 'lucide-react-native/icons/sticky-note';
import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { GOLD } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { Icon, type IconShape } from '@/ui/Icon';
import { Tappable } from '@/ui/Tappable';

const QUIET = '#8792B8';

function Line({ icon, color = QUIET, text }: { icon: IconShape; color?: string; text: string }) {
  const styles = useStyles();
  return (
    <>
      <Icon icon={icon} color={color} />
      <Text style={styles.text}>{text}</Text>
    </>
  );
}

export const DriveNote = () => (
  <View style={useStyles().line}>
    <Line
      icon={HardDrive}
      color={GOLD}
      text="Text, document, spreadsheet and slide files in Drive open in the matching app."
    />
  </View>
);

export function NotesLink() {
  const navigation = useNavigation();
  const text = 'Notes keeps notebooks, checklists, and a word search.';
  const openNotes = () => navigation.navigate('notes', { screen: 'NotesHome', params: { path: '', label: 'Notes' } });
  return (
    <Tappable label={text} onPress={openNotes} style={useStyles().line}>
      <Line icon={StickyNote} text={text} />
    </Tappable>
  );
}

export function PhotosLink({ onPress }: { onPress: () => void }) {
  const styles = useStyles();
  const text = 'Photos is in the menu but not built yet.';
  return (
    <Tappable label={text} onPress={onPress} style={[styles.line, styles.dashed]}>
      <Line icon={Image} text={text} />
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 52,
    padding: spacing.md,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line,
    backgroundColor: c.panel,
  },
  dashed: { borderStyle: 'dashed', borderColor: c.dash, backgroundColor: 'transparent' },
  text: { ...typography.detail, flex: 1, lineHeight: 20, color: c.text2 },
}));
