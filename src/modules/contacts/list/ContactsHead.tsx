import Plus from 'lucide-react-native/icons/plus';
import Users from 'lucide-react-native/icons/users';
import { StyleSheet, Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { ErrorLine } from '@/ui/ErrorLine';
import { SearchField } from '@/ui/forms/SearchField';
import { Heading } from '@/ui/Heading';
import { useIsSideways } from '@/ui/page/useIsSideways';
import { QuietButton } from '@/ui/QuietButton';

import { peopleLabel } from '../format';
import { type BookSection, SECTIONS } from '../sections';

type Props = {
  section: BookSection;
  /** The size of the section, once it is known. */
  total?: number;
  query: string;
  /** How many the query has found. */
  found?: number;
  onSearch: (query: string) => void;
  onNew: () => void;
  sync: { running: boolean; error: string | null; run: () => void };
};

/** What stands over the list: which section it is, and what can be done with it. */
export function ContactsHead({ section, total, query, found, onSearch, onNew, sync }: Props) {
  const styles = useStyles();
  const { link } = useCalPalette();
  const { title, about } = SECTIONS[section];
  const isSideways = useIsSideways();
  const add = <AccentButton compact icon={Plus} title="New contact" testID="contacts-new" onPress={onNew} />;
  return (
    <View style={styles.head}>
      {!isSideways && (
        <>
          <View style={styles.row}>
            <Heading text={title} numberOfLines={1} style={styles.title} />
            {add}
          </View>
          <Text style={styles.about}>
            {about}
            {total !== undefined && ` · ${peopleLabel(total)}`}
          </Text>
        </>
      )}
      <View style={styles.row}>
        <View style={styles.search}>
          <SearchField
            placeholder="Search by name, role or email"
            value={query}
            onChange={onSearch}
            found={found}
            testID="contacts-search"
          />
        </View>
        {isSideways && add}
      </View>
      {section === 'organization' && (
        <QuietButton
          icon={Users}
          color={link}
          title={sync.running ? 'Syncing…' : 'Sync org directory'}
          disabled={sync.running}
          onPress={sync.run}
        />
      )}
      <ErrorLine text={sync.error} />
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  head: {
    gap: spacing.md,
    padding: spacing.lg,
    paddingBottom: spacing.md,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: c.line,
  },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.md },
  title: { flexGrow: 1, flexShrink: 1, fontSize: 22, fontWeight: '700', letterSpacing: -0.3, color: c.text },
  search: { flex: 1 },
  about: { marginTop: -spacing.sm, ...typography.detail, color: c.text2 },
}));
