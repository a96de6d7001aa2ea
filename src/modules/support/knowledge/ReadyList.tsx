/*
 * Shows whether an article's title, category and body are filled in, with a mark for each. The
 * marks are worked out from the props on each render, so they follow the typing when the owner
 * passes live form values. Text is trimmed before the check, so spaces alone count as missing.
 */
import { Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';
import { Panel } from '@/ui/Panel';

import { noteColors, statusTone } from '../tones';

/** What makes an article useful, and whether this one has it. It can be published without. */
export const ReadyList = ({ title, category, body }: { title: string; category: string; body: string }) => (
  <Panel>
    <Kicker text="Ready to publish?" />
    <Check label="Title" isMet={title.trim() !== ''} />
    <Check label="Category" isMet={category.trim() !== ''} />
    <Check label="Body" isMet={body.trim() !== ''} />
  </Panel>
);

/**
 * The mark is exposed as an image named 'Done' or 'Missing', so a screen reader has a word to
 * speak in place of the bare sign.
 */
function Check({ label, isMet }: { label: string; isMet: boolean }) {
  const styles = useStyles();
  const { dark } = useCalPalette();
  const { fg } = isMet ? statusTone('open', dark) : noteColors(dark);
  return (
    <View style={styles.row}>
      <Text role="img" aria-label={isMet ? 'Done' : 'Missing'} style={[styles.mark, { color: fg }]}>
        {isMet ? '✓' : '!'}
      </Text>
      <Text style={styles.label}>{label}</Text>
    </View>
  );
}

/**
 * The fixed width with centred text keeps the labels in one column, though the two signs differ in
 * width.
 */
const useStyles = paletteStyles((c) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  mark: { ...typography.text, width: 16, fontWeight: '700', textAlign: 'center' },
  label: { ...typography.text, color: c.text },
}));
