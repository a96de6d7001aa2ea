import { useNavigation } from '@react-navigation/native';
import FileText from 'lucide-react-native/icons/file-text';
import HardDrive from 'lucide-react-native/icons/hard-drive';
import { useState } from 'react';
import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Toggle } from '@/ui/forms/Toggle';
import { Panel } from '@/ui/Panel';
import { Pill } from '@/ui/Pill';
import { PageTitle } from '@/ui/page/PageTitle';
import { QuietButton } from '@/ui/QuietButton';
import { SideBySide } from '@/ui/SideBySide';

import { useProductivityMenu } from '../menu.store';
import { NewFileModal } from '../NewFileModal';
import { ProdScreen } from '../ProdScreen';
import { SoonCard } from './SoonCard';

/** Holds the place of the photo library, and says where pictures are kept until then. */
export default function PhotosNotesScreen() {
  const styles = useStyles();
  const navigation = useNavigation();
  const { hideUnbuilt, setHideUnbuilt } = useProductivityMenu();
  const [isWriting, setWriting] = useState(false);
  const openNotes = () => navigation.navigate('notes', { screen: 'NotesHome', params: { path: '', label: 'Notes' } });
  return (
    <ProdScreen page="Photos">
      <PageTitle kicker="Productivity" title="Photos" lede="This menu section is still a placeholder." />
      <SoonCard />
      <Panel>
        <Text style={styles.text}>Until Photos ships, keep pictures in Drive. Notes is available in this app.</Text>
        <SideBySide>
          <QuietButton
            title="Open Drive"
            icon={HardDrive}
            onPress={() => navigation.navigate('drive')}
            testID="prod-open-drive"
          />
          <QuietButton title="Open Notes" onPress={openNotes} testID="prod-open-notes" />
          <AccentButton
            compact
            title="New document"
            icon={FileText}
            onPress={() => setWriting(true)}
            testID="prod-soon-doc"
          />
        </SideBySide>
      </Panel>
      <View style={styles.choice}>
        <Toggle
          label="Hide unbuilt sections from the menu"
          value={hideUnbuilt}
          onChange={setHideUnbuilt}
          testID="prod-hide-unbuilt"
        />
        <Text style={styles.text}>{hideUnbuilt ? 'Photos hidden from the menu' : 'Show Photos in the menu'}</Text>
        <Pill text="Suggestion" tone="note" />
      </View>
      {isWriting && <NewFileModal kind="doc" onClose={() => setWriting(false)} />}
    </ProdScreen>
  );
}

const useStyles = paletteStyles((c) => ({
  text: { ...typography.text, flexShrink: 1, lineHeight: 22, color: c.text },
  choice: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.md },
}));
