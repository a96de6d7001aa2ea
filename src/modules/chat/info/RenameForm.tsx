import { useState } from 'react';
import { View } from 'react-native';

import type { ChatSpace } from '@/shared/chat';
import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { ErrorLine } from '@/ui/ErrorLine';
import { Kicker } from '@/ui/Kicker';
import { PlainField } from '@/ui/PlainField';
import { useAction } from '@/ui/useAction';

import { useChatStore } from '../store/chat.store';

export function RenameForm({ space: { id, name } }: { space: ChatSpace }) {
  const updateSpace = useChatStore((s) => s.updateSpace);
  /** What the person has typed; until then the field follows the space. */
  const [typed, setTyped] = useState<string | null>(null);
  const text = typed ?? name ?? '';
  const rename = useAction(async () => {
    await updateSpace(id, { name: text.trim() });
    setTyped(null);
  }, 'Could not rename.');
  return (
    <View style={{ gap: spacing.sm, padding: spacing.lg }}>
      <Kicker text="Name" />
      <View style={{ flexDirection: 'row', gap: spacing.sm }}>
        <View style={{ flex: 1 }}>
          <PlainField accessibilityLabel="Name" placeholder="Name" value={text} onChangeText={setTyped} />
        </View>
        <AccentButton
          title="Save"
          compact
          saves={rename}
          loading={rename.running}
          disabled={!text.trim()}
          onPress={rename.run}
        />
      </View>
      <ErrorLine text={rename.error} />
    </View>
  );
}
