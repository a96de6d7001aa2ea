import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { DashedBox } from '@/ui/DashedBox';
import { ErrorLine } from '@/ui/ErrorLine';
import { Heading } from '@/ui/Heading';
import { Kicker } from '@/ui/Kicker';
import { useFreshVisit } from '@/ui/ways/useFreshVisit';

import { useContactsStore } from '../contacts.store';
import { ContactsPage } from '../kit';
import { QuietByDesign } from '../QuietByDesign';
import { GroupBuilder } from './GroupBuilder';
import { GroupCard } from './GroupCard';
import { usePeople } from './usePeople';

export function ContactGroupsScreen() {
  const styles = useStyles();
  const groups = useContactsStore((s) => s.groups);
  const error = useContactsStore((s) => s.error);
  const { data: book, loading } = usePeople();
  useFreshVisit(() => useContactsStore.setState({ error: null }));
  const isCounted = groups.length > 0 || !(loading || error);

  return (
    <ContactsPage title="Groups">
      <View>
        <Heading text="Groups" style={styles.title} />
        <Text style={styles.about}>Email or invite several people at once.</Text>
      </View>
      <GroupBuilder />
      {/* Without people, the builder says why. */}
      {book && <ErrorLine text={error} />}
      <View style={styles.head}>
        <Kicker text="Your groups" />
        {isCounted && <Text style={styles.count}>{groups.length}</Text>}
      </View>
      {isCounted && groups.length === 0 && (
        <DashedBox title="No groups yet." body="The groups you create show up here." />
      )}
      {groups.map((group) => (
        <GroupCard key={group.id} group={group} people={book?.people ?? []} />
      ))}
      <QuietByDesign />
    </ContactsPage>
  );
}

const useStyles = paletteStyles((c) => ({
  title: { fontSize: 22, fontWeight: '700', letterSpacing: -0.3, color: c.text },
  about: { ...typography.detail, lineHeight: 20, color: c.text2 },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  count: { ...typography.detail, fontWeight: '700', color: c.muted },
}));
