import { useState } from 'react';
import { Text, View } from 'react-native';

import { ofWish } from '@/api/goesOnFrom';
import { useRefusal } from '@/session/useRefusal';
import type { ChatSpace } from '@/shared/chat';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Sheet } from '@/ui/dialogs/Sheet';
import { ErrorLine } from '@/ui/ErrorLine';
import { PlainField } from '@/ui/forms/PlainField';
import { useTypedText } from '@/ui/forms/useTypedText';
import { useAction } from '@/ui/loading/useAction';
import { Tappable } from '@/ui/Tappable';

import { useChatStore } from './store/chat.store';

type Props = { privateDefault: boolean; onClose: () => void; onCreated: (space: ChatSpace) => void };

export function CreateChannelModal({ privateDefault, onClose, onCreated }: Props) {
  const styles = useStyles();
  const createChannel = useChatStore((s) => s.createChannel);
  const [text, setText, wish] = useTypedText('new channel');
  const [isPrivate, setPrivate] = useState(privateDefault);
  const name = text.trim().replace(/^#/, '');

  const refusal = useRefusal('chat.channels');
  const create = useAction(async () => {
    const visibility = isPrivate ? 'private' : 'public';
    onCreated(await createChannel(ofWish(wish, { name, visibility, memberIds: [] })));
  }, 'Could not create channel.');

  return (
    <Sheet title="New channel" typed={text} busy={create.running} onClose={onClose}>
      <View style={styles.form}>
        <PlainField
          accessibilityLabel="Channel name"
          placeholder="channel-name"
          autoFocus
          value={text}
          onChangeText={setText}
          onSubmitEditing={() => name && create.run()}
        />
        <View style={styles.choices}>
          <Tappable
            label="Public"
            role="radio"
            aria-checked={!isPrivate}
            onPress={() => setPrivate(false)}
            style={[styles.choice, !isPrivate && styles.chosen]}
          >
            <Text style={[styles.choiceLabel, !isPrivate && styles.chosenLabel]}>Public</Text>
          </Tappable>
          <Tappable
            label="Private"
            role="checkbox"
            aria-checked={isPrivate}
            onPress={() => setPrivate(true)}
            style={[styles.choice, isPrivate && styles.chosen]}
          >
            <Text style={[styles.choiceLabel, isPrivate && styles.chosenLabel]}>Private</Text>
          </Tappable>
        </View>
        <ErrorLine text={refusal ?? create.error} />
        <AccentButton
          title="Create"
          loading={create.running}
          disabled={refusal !== null || !text.trim()}
          onPress={() => name && create.run()}
        />
      </View>
    </Sheet>
  );
}

const useStyles = paletteStyles((c) => ({
  form: { gap: spacing.lg, padding: spacing.xl, paddingTop: spacing.sm },
  choices: { flexDirection: 'row', gap: spacing.sm },
  choice: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 44,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: c.line2,
  },
  chosen: { borderColor: c.accent, backgroundColor: c.accent },
  choiceLabel: { ...typography.text, fontWeight: '600', color: c.text2 },
  chosenLabel: { color: c.onAccent },
}));
