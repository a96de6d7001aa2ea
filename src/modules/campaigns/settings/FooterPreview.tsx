import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Panel } from '@/ui/Panel';
import { SideBySide } from '@/ui/SideBySide';

import { type Details, hexOr } from './details';

/** What stands under every mail, as it is typed. */
export function FooterPreview({ fromName, legalName, postalAddress, brandColor }: Details) {
  const styles = useStyles();
  return (
    <Panel>
      <Heading text="Footer preview" />
      <SideBySide>
        <View style={[styles.swatch, { backgroundColor: hexOr(brandColor, '#1a73e8') }]} />
        <Text style={styles.name}>{fromName.trim() || 'From name'}</Text>
        <Text style={styles.address}>news@ your domain</Text>
      </SideBySide>
      <Text style={styles.text}>
        {legalName.trim() || 'Legal name'} · {postalAddress.trim() || 'Postal address'}
      </Text>
      <Text style={styles.text}>You get this because you asked to hear from us. Unsubscribe · Preferences</Text>
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  swatch: { width: 20, height: 20, borderRadius: 6 },
  name: { ...typography.text, fontWeight: '700', color: c.text },
  address: { ...typography.note, color: c.muted },
  text: { ...typography.note, lineHeight: 19, color: c.text2 },
}));
