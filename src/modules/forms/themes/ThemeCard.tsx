/*
 * Shows the theme it is given as three labelled colour swatches, with a busy button while a save
 * runs. The theme may be one that is still being saved, since the parent passes that on as soon as
 * it is picked.
 */
import { Text, View } from 'react-native';

import type { FormTheme } from '@/shared/forms';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Heading } from '@/ui/Heading';
import { Panel } from '@/ui/Panel';
import { useWordRoom } from '@/ui/useWordRoom';

import { Muted } from '../kit';

/** The colours that the form has now. */
export function ThemeCard({ theme, saving }: { theme: FormTheme; saving: boolean }) {
  // The button only tells of the save: it is disabled, its handler does nothing, and it is gone
  // once saving is false.
  return (
    <Panel>
      <Heading text={`Theme · ${theme.preset}`} />
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: spacing.md }}>
        <Swatch name="Background" color={theme.background} />
        <Swatch name="Accent" color={theme.accent} />
        <Swatch name="Text" color={theme.text} />
      </View>
      <Muted text="A new theme, a logo, a font menu, and a custom domain are not available. Pick one of the presets above." />
      {saving && <AccentButton compact disabled title="Saving…" onPress={() => {}} />}
    </Panel>
  );
}

function Swatch({ name, color }: { name: string; color: string }) {
  const styles = useStyles();
  // The same string fills the square and is printed below it, so what is read is exactly what is
  // drawn.
  return (
    <View style={[styles.swatch, useWordRoom(82)]}>
      <View style={[styles.square, { backgroundColor: color }]} />
      <Text style={styles.name}>{name}</Text>
      <Text style={styles.color}>{color}</Text>
    </View>
  );
}

/**
 * The border comes from the app's palette and keeps a square visible when its colour equals the
 * panel behind it.
 */
const useStyles = paletteStyles((c) => ({
  swatch: { gap: 2 },
  square: { height: 56, marginBottom: spacing.xs, borderRadius: 12, borderWidth: 1, borderColor: c.line2 },
  name: { ...typography.label, color: c.text },
  color: { ...typography.caption, color: c.text2 },
}));
