import X from 'lucide-react-native/icons/x';
import type { ReactNode } from 'react';
import { View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Dialog } from '@/ui/dialogs/Dialog';
import { useTyped } from '@/ui/dialogs/useAskFirst';
import { ErrorLine } from '@/ui/ErrorLine';
import { Heading } from '@/ui/Heading';
import { IconButton } from '@/ui/IconButton';
import type { useAction } from '@/ui/loading/useAction';
import { ScrollArea } from '@/ui/page/ScrollArea';
import { QuietButton } from '@/ui/QuietButton';

type Props = {
  title: string;
  /** What people have typed. An accidental way out asks before it is lost. */
  typed: unknown;
  action: string;
  isReady: boolean;
  onAct: ReturnType<typeof useAction<[]>>;
  onClose: () => void;
  children: ReactNode;
};

/** A few fields in the middle of the screen, and the one thing that they are for. */
export function FormDialog({ title, typed, action, isReady, onAct, onClose, children }: Props) {
  const styles = useStyles();
  const askFirst = useTyped(typed);
  return (
    <Dialog name={title} onClose={() => askFirst(onClose)} busy={onAct.running}>
      <View style={styles.row}>
        <Heading text={title} style={styles.title} />
        <IconButton icon={X} label="Close" disabled={onAct.running} onPress={() => askFirst(onClose)} />
      </View>
      <ScrollArea style={styles.body} contentContainerStyle={styles.content}>
        {children}
        <ErrorLine text={onAct.error} />
      </ScrollArea>
      <View style={[styles.row, styles.buttons]}>
        <QuietButton title="Cancel" disabled={onAct.running} onPress={onClose} />
        <AccentButton compact title={action} disabled={!isReady} loading={onAct.running} onPress={onAct.run} />
      </View>
    </Dialog>
  );
}

const useStyles = paletteStyles((c) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  title: { ...typography.heading, flex: 1, color: c.text },
  // Where the keyboard leaves little room, the fields scroll and the buttons stay.
  body: { flexGrow: 0, flexShrink: 1 },
  content: { gap: spacing.md, padding: 2 },
  buttons: { flexWrap: 'wrap', justifyContent: 'flex-end', marginTop: spacing.sm },
}));
