import { useNavigation } from '@react-navigation/native';
import Copy from 'lucide-react-native/icons/copy';
import ListChecks from 'lucide-react-native/icons/list-checks';
import { Text, View } from 'react-native';

import type { SignupForm } from '@/shared/marketing';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { IconButton } from '@/ui/IconButton';
import { useAction } from '@/ui/loading/useAction';
import { Panel } from '@/ui/Panel';
import { Pill } from '@/ui/Pill';
import { SideBySide } from '@/ui/SideBySide';
import { useCopy } from '@/ui/useCopy';

import { Note } from '../kit';
import type { CampaignsNavigation } from '../routes';
import { Tile } from '../Tile';
import { CardButtons } from './CardButtons';
import { useEndpointOf } from './endpoint';

type Props = { form: SignupForm; audienceName: string; doubleOptIn: boolean };

export function FormCard({ form, audienceName, doubleOptIn }: Props) {
  const styles = useStyles();
  const { dark, link } = useCalPalette();
  const navigation = useNavigation<CampaignsNavigation>();
  const { id, name, consentText, landingUrl } = form;
  const endpoint = useEndpointOf()(form);
  const { copy } = useCopy();
  const copyEndpoint = useAction(() => copy(endpoint), 'Select the address and copy it by hand.', {
    alert: 'Could not copy',
  });
  return (
    <Panel>
      <View style={styles.head}>
        <Tile icon={ListChecks} background={dark ? '#2E2410' : '#FFF1D6'} color={link} />
        <View style={styles.texts}>
          <Heading text={name} style={styles.name} />
          <Text numberOfLines={2} style={styles.about}>
            {audienceName} · “{consentText}”
          </Text>
        </View>
      </View>
      {doubleOptIn && (
        <SideBySide>
          <Pill text="Double opt-in" tone="good" />
        </SideBySide>
      )}
      {endpoint !== '' && (
        <View style={styles.endpoint}>
          <Text selectable numberOfLines={2} style={styles.address}>
            {endpoint}
          </Text>
          <IconButton icon={Copy} label="Copy form endpoint" of={name} onPress={copyEndpoint.run} />
        </View>
      )}
      <Note
        text={`${landingUrl ? `Page: ${landingUrl} · ` : ''}POST the email, first name and consent: true. The box on the page starts empty.`}
      />
      <CardButtons
        name={name}
        onEdit={() => navigation.navigate('FormEdit', { id })}
        onCopy={() => navigation.navigate('FormEdit', { id, duplicate: true })}
      />
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.sm },
  texts: { flex: 1 },
  name: { ...typography.name, fontWeight: '800', color: c.text },
  about: { ...typography.note, lineHeight: 18, color: c.text2 },
  endpoint: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    paddingLeft: spacing.md,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: c.line2,
  },
  address: { ...typography.note, flex: 1, color: c.text },
}));
