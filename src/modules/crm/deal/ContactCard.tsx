import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { Text } from 'react-native';

import type { Deal } from '@/shared/crm';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Panel } from '@/ui/Panel';
import { QuietButton } from '@/ui/QuietButton';

import { Facts } from '../kit';
import type { CrmRoutes } from '../routes';

/** Whom a deal is with. */
export function ContactCard({ deal: { contactName, contactEmail, accountName } }: { deal: Deal }) {
  const styles = useStyles();
  const navigation = useNavigation<NativeStackNavigationProp<CrmRoutes>>();
  const openPeople = () => navigation.navigate('CrmPeople', { path: 'people', label: 'Contacts & accounts' });
  return (
    <Panel>
      <Heading text="Contact" />
      <Text style={styles.name}>{contactName || 'No person yet'}</Text>
      <Facts lines={[contactEmail !== contactName && (contactEmail || 'No email on this deal'), accountName]} />
      <QuietButton title="Contacts & accounts" onPress={openPeople} />
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({ name: { ...typography.name, color: c.text } }));
