/*
 * Shows the saved macros in a small scrolling box and hands the tapped one to `onApply`. The
 * macros come from `useMacros`, and a single line at the top says what a tap does, that there are
 * none, or what went wrong. The composer mounts the list on opening and unmounts it on closing, so
 * the focus handling here runs along with that.
 */
import { ScrollView, Text } from 'react-native';

import { keysGoTo, useFocusBack } from '@/platform/keys/keysGoOn';
import type { SupportMacro } from '@/shared/support';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { InView } from '@/ui/page/InView';
import { Tappable } from '@/ui/Tappable';

import { inBrief } from '../format';
import { useMacros } from '../useMacros';

type Props = { disabled: boolean; onApply: (macro: SupportMacro) => void };

/** The saved replies. A tap sends one as it is, whatever stands in the field. */
export function MacroList({ disabled, onApply }: Props) {
  const styles = useStyles();
  useFocusBack();
  const { data, error } = useMacros();
  const macros = data ?? [];
  // Shown only while there are no macros to list. Loaded data with no entries gives the hint on
  // creating one; without data the line holds the error, if there is one.
  const none = data ? 'No macros yet. Create one under Help Desk → Macros.' : error;
  // The length goes from 0 to, say, 5 when the macros arrive, which gives `InView` a new value
  // once the box has grown. `keysGoTo` is passed as the ref itself: an inline function would be
  // new on each render, and React would call it again each time.
  return (
    <InView of={macros.length}>
      <ScrollView
        nestedScrollEnabled
        keyboardShouldPersistTaps="handled"
        role="group"
        aria-label="Macros"
        tabIndex={-1}
        ref={keysGoTo}
        style={styles.list}
      >
        <Text style={styles.hint}>{macros.length > 0 ? 'Applies the saved reply on this ticket.' : none}</Text>
        {macros.map((macro) => (
          <Tappable
            key={macro.id}
            label={macro.name}
            description={[inBrief(macro.body)]}
            disabled={disabled}
            onPress={() => onApply(macro)}
            style={styles.macro}
          >
            <Text style={styles.name}>{macro.name}</Text>
            {macro.body !== '' && (
              <Text numberOfLines={2} style={styles.body}>
                {inBrief(macro.body)}
              </Text>
            )}
          </Tappable>
        ))}
      </ScrollView>
    </InView>
  );
}

/**
 * The height is capped because the list sits inside the composer's own scroll view; for the same
 * reason it needs `nestedScrollEnabled` to scroll by itself on Android.
 */
const useStyles = paletteStyles((c) => ({
  list: {
    flexGrow: 0,
    maxHeight: 200,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.panel,
  },
  hint: { ...typography.caption, padding: spacing.md, color: c.muted },
  macro: { gap: 2, padding: spacing.md, borderTopWidth: 1, borderTopColor: c.line },
  name: { ...typography.text, fontWeight: '600', color: c.text },
  body: { ...typography.caption, color: c.text2 },
}));
