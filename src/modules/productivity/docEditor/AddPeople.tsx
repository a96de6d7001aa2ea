import { useRef } from 'react';
import { type TextInput, View } from 'react-native';

import { keysGoTo } from '@/platform/keys/keysGoOn';
import { findMembers, memberName } from '@/shared/directory';
import { FILE_PERMISSIONS } from '@/shared/suiteFiles';
import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Chip } from '@/ui/Chip';
import { PlainField } from '@/ui/forms/PlainField';
import { Kicker } from '@/ui/Kicker';
import { PersonRow } from '@/ui/lists/PersonRow';
import { useSayFound } from '@/ui/lists/sayFound';
import { useMembers } from '@/ui/lists/useMembers';
import { SideBySide } from '@/ui/SideBySide';
import { Tappable } from '@/ui/Tappable';

import type { Sharing } from '../useSharing';

const MOST_SUGGESTIONS = 6;

/** Gives somebody access to a document. */
export function AddPeople({ sharing }: { sharing: Sharing }) {
  const { members, entry, setEntry, permission, setPermission, share, isSharing } = sharing;
  const field = useRef<TextInput>(null);
  const typed = entry.trim();
  const isChosen = members.some(({ email }) => email === typed);
  const { data: readers = [] } = useMembers('productivity'); // Nobody else could open it.
  const suggested = typed && !isChosen ? findMembers(readers, typed).slice(0, MOST_SUGGESTIONS) : [];
  useSayFound(suggested.length || undefined);
  return (
    <>
      <Kicker text="Add people" />
      <PlainField
        ref={field}
        accessibilityLabel="Name or email"
        placeholder="Name or email"
        value={entry}
        onChangeText={setEntry}
        onSubmitEditing={share}
      />
      {suggested.length > 0 && (
        <View style={{ marginHorizontal: -spacing.lg }}>
          {suggested.map((member) => (
            <Tappable
              key={member.id}
              label={memberName(member)}
              description={[member.email]}
              onPress={() => {
                setEntry(member.email);
                keysGoTo(field.current);
              }}
            >
              <PersonRow name={memberName(member)} detail={member.email} />
            </Tappable>
          ))}
        </View>
      )}
      <SideBySide label="Access">
        {FILE_PERMISSIONS.map((one) => (
          <Chip key={one} label={one} selected={one === permission} onPress={() => setPermission(one)} />
        ))}
      </SideBySide>
      <AccentButton title="Share" loading={isSharing} onPress={share} />
    </>
  );
}
