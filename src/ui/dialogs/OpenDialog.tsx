/*
 * Shows the last entry of the shared `useDialogs` list, as a bottom sheet if it is a menu and as a
 * card otherwise. Choices and dismissals alike leave through `close`, which takes that entry off
 * the list and then runs what was chosen, so a dialogue that lay beneath shows next.
 */
import { useId } from 'react';
import { ScrollView, Text, View } from 'react-native';

import { menuKeys } from '@/platform/keys/arrowKeys';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Button } from '@/ui/Button';
import { Tappable } from '@/ui/Tappable';

import { Dialog } from './Dialog';
import { type Choice, type Question, useDialogs } from './dialogs';
import { Sheet } from './Sheet';

/**
 * The entry goes before the reaction runs, since the reaction may open a dialogue itself. With [A]
 * and a reaction that opens B, the list becomes [] and then [B]; the other way round, the slice
 * would drop B and leave A standing.
 */
const close = (react?: () => void) => {
  useDialogs.setState(({ dialogs }) => ({ dialogs: dialogs.slice(0, -1) }));
  react?.();
};

/** Draws the open dialogue over everything else. It stands once, at the root of the app. */
export function OpenDialog() {
  // An empty list gives undefined here, and nothing is drawn.
  const dialog = useDialogs((s) => s.dialogs.at(-1));
  if (!dialog) return null;
  return dialog.isMenu ? <MenuSheet {...dialog} /> : <QuestionCard {...dialog} />;
}

/** A menu of choices. One with a title is a question, so it has a way to say no. */
function MenuSheet({ title, message, choices }: Question) {
  const styles = useStyles();
  // It has nothing to do, because the tap on any item closes the sheet anyway. Labels serve as
  // keys, so the choices of a menu need different ones.
  const cancel: Choice = { label: 'Cancel', onPress: () => {} };
  return (
    <Sheet title={title} onClose={() => close()}>
      {message && <Text style={[styles.message, styles.about]}>{message}</Text>}
      <View role="menu" {...menuKeys}>
        {(title ? [...choices, cancel] : choices).map(({ label, danger, onPress }) => (
          <Tappable
            key={label}
            label={label}
            role="menuitem"
            // The sheet first gives the focus back, since what opens now may have a field that wants it.
            onPress={() => close(() => setTimeout(onPress))}
            style={({ pressed }) => [styles.item, pressed && styles.pressed]}
          >
            <Text style={[styles.itemLabel, danger && styles.danger]}>{label}</Text>
          </Tappable>
        ))}
      </View>
    </Sheet>
  );
}

/**
 * Leaving without a choice runs `onDismiss`, which settles the promise of `confirm` with false and
 * that of `choose` with null. An alert has none and just closes.
 */
function QuestionCard({ title, message, choices, onDismiss }: Question) {
  const styles = useStyles();
  const about = useId();
  const { text2, tones } = useCalPalette();
  // Two choices, as from `confirm`, share a row. `choose` with two ways adds a third choice to
  // stay, so its buttons stand in a column.
  return (
    <Dialog title={title} asks about={about} onClose={() => close(onDismiss)}>
      {message && (
        <ScrollView style={styles.messageFrame}>
          <Text id={about} style={styles.message}>
            {message}
          </Text>
        </ScrollView>
      )}
      <View style={[styles.buttons, choices.length > 2 && styles.stacked]}>
        {choices.map(({ label, danger, onPress }) => (
          <View key={label} style={styles.button}>
            <Button
              compact
              title={label}
              variant={danger ? 'solid' : 'ghost'}
              color={danger ? tones.bad.fg : text2}
              labelColor={tones.bad.bg}
              onPress={() => close(onPress)}
            />
          </View>
        ))}
      </View>
    </Dialog>
  );
}

/**
 * The frame of the message grows no higher than its text and may shrink, so that a long message
 * scrolls where room is short.
 */
const useStyles = paletteStyles((c) => ({
  message: { ...typography.text, lineHeight: 22, color: c.text2 },
  messageFrame: { flexGrow: 0, flexShrink: 1 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.md, marginTop: spacing.md },
  stacked: { flexDirection: 'column' },
  button: { flexGrow: 1, maxWidth: '100%' },
  about: { paddingHorizontal: spacing.xl, paddingBottom: spacing.sm },
  item: { justifyContent: 'center', minHeight: 52, paddingHorizontal: spacing.xl },
  itemLabel: { ...typography.body, color: c.text },
  pressed: { backgroundColor: c.sel },
  danger: { color: c.tones.bad.fg },
}));
