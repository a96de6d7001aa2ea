/*
 * Shows one saved macro as a row with its name, a shortened reply and a Delete button. A press
 * runs the remove action, which deletes over the API, announces the result and then lets the
 * parent bring its list up to date through onDeleted. The row holds no copy of the macro, and its
 * ErrorLine shows the action's error.
 */
import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import { ifThere } from '@/api/errors';
import { sayAloud } from '@/platform/aloud/sayAloud';
import type { SupportMacro } from '@/shared/support';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { ErrorLine } from '@/ui/ErrorLine';
import { useAction } from '@/ui/loading/useAction';
import { OutlineButton } from '@/ui/OutlineButton';
import { useWordRoom } from '@/ui/useWordRoom';

import { inBrief } from '../format';

type Props = { macro: SupportMacro; disabled: boolean; onDeleted: () => unknown };

export function MacroRow({ macro, disabled, onDeleted }: Props) {
  const styles = useStyles();
  const remove = useAction(async () => {
    // A rejected delete goes through ifThere; the two steps below run only if that handler does
    // not throw.
    await apiClient.deleteSupportMacro(macro.id, macro).catch(ifThere);
    sayAloud(`${macro.name} deleted`);
    await onDeleted();
  }, 'Delete failed');
  // useWordRoom is a hook called within this JSX, so an early return above it would change the
  // order of hooks between renders.
  return (
    <View style={styles.row}>
      <View style={[styles.texts, useWordRoom()]}>
        <Text style={styles.name}>{macro.name}</Text>
        <Text numberOfLines={3} style={styles.body}>
          {inBrief(macro.body) || '—'}
        </Text>
        <ErrorLine text={remove.error} />
      </View>
      <OutlineButton danger title="Delete" of={macro.name} disabled={disabled || remove.running} onPress={remove.run} />
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-start',
    gap: spacing.md,
    paddingTop: spacing.md,
    borderTopWidth: 1,
    borderTopColor: c.line,
  },
  texts: { gap: 2 },
  name: { ...typography.name, fontWeight: '700', color: c.text },
  body: { ...typography.detail, lineHeight: 20, color: c.text2 },
}));
