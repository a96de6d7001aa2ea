import { useRef } from 'react';
import { type TextInput, View } from 'react-native';

import { keysGoTo } from '@/platform/keysGoOn';
import { findMembers, memberName } from '@/shared/directory';
import type { Document } from '@/shared/docs';
import { FILE_PERMISSIONS } from '@/shared/suiteFiles';
import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Chip } from '@/ui/Chip';
import { Kicker } from '@/ui/Kicker';
import { PersonRow } from '@/ui/PersonRow';
import { PlainField } from '@/ui/PlainField';
import { ScrollArea } from '@/ui/ScrollArea';
import { Sheet } from '@/ui/Sheet';
import { SideBySide } from '@/ui/SideBySide';
import { useSayFound } from '@/ui/sayFound';
import { Tappable } from '@/ui/Tappable';
import { useMembers } from '@/ui/useMembers';

import type { Sharing } from '../useSharing';
import { AccessList } from './AccessList';

const MOST_SUGGESTIONS = 6;

type Props = { file: Document; show: (file: Document) => void; sharing: Sharing; onClose: () => void };

/** Gives people access to a document, shows who has it, and takes it back. */
export function DocShareSheet({ file, show, sharing, onClose }: Props) {
  const { members, entry, setEntry, permission, setPermission, share, isSharing } = sharing;
  const field = useRef<TextInput>(null);
  const typed = entry.trim();
  const isChosen = members.some(({ email }) => email === typed);
  const { data: readers = [] } = useMembers('productivity'); // Nobody else could open it.
  const suggested = typed && !isChosen ? findMembers(readers, typed).slice(0, MOST_SUGGESTIONS) : [];
  useSayFound(suggested.length || undefined);
  return (
    <Sheet tall title={`Share “${file.title}”`} onClose={onClose}>
      <ScrollArea contentContainerStyle={{ gap: spacing.md, padding: spacing.lg }}>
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
        <AccessList file={file} show={show} members={members} />
        <View style={{ alignSelf: 'flex-end' }}>
          <AccentButton compact title="Done" onPress={onClose} />
        </View>
      </ScrollArea>
    </Sheet>
  );
}
