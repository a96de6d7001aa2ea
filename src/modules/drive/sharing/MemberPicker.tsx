import { useState } from 'react';
import { ScrollView, StyleSheet, Text } from 'react-native';

import type { DirectoryMember } from '@/shared/directory';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';
import { SearchField } from '@/ui/SearchField';
import { Tappable } from '@/ui/Tappable';

/** More people than these are searched. */
const IN_SIGHT = 6;

type Props = { members: DirectoryMember[]; email: string; onPick: (email: string) => void };

/** Chooses one person of the organisation. */
export function MemberPicker({ members, email, onPick }: Props) {
  const styles = useStyles();
  const [search, setSearch] = useState('');
  const isFound = (member: DirectoryMember) =>
    `${member.fullName} ${member.email}`.toLowerCase().includes(search.trim().toLowerCase());
  const found = members.filter(isFound);
  return (
    <>
      {members.length > IN_SIGHT && <SearchField placeholder="Search people" value={search} onChange={setSearch} />}
      <ScrollView nestedScrollEnabled keyboardShouldPersistTaps="handled" style={styles.box}>
        {found.length === 0 && <Text style={styles.none}>No one matches that search.</Text>}
        {found.map((member) => (
          <Tappable
            key={member.id}
            label={member.fullName || member.email}
            aria-selected={member.email === email}
            onPress={() => onPick(member.email)}
            style={[styles.row, member.email === email && styles.selected]}
          >
            <Text numberOfLines={1} style={styles.name}>
              {member.fullName || member.email}
            </Text>
            <Text numberOfLines={1} style={styles.email}>
              {member.email}
            </Text>
          </Tappable>
        ))}
      </ScrollView>
    </>
  );
}

const useStyles = paletteStyles((c) => ({
  box: { maxHeight: 180, borderRadius: 12, borderWidth: 1, borderColor: c.line2, backgroundColor: c.input },
  row: {
    justifyContent: 'center',
    minHeight: 52,
    paddingHorizontal: spacing.md,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: c.line,
  },
  none: { padding: spacing.md, fontSize: 14, color: c.muted },
  selected: { backgroundColor: c.sel },
  name: { fontSize: 15, fontWeight: '600', color: c.text },
  email: { fontSize: 13, color: c.muted },
}));
