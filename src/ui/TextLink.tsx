import { StyleSheet, Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';

import { Tappable, type TappableProps } from './Tappable';

type Props = Omit<TappableProps, 'label' | 'style' | 'children'> & {
  title: string;
  /** The words for screen readers, where the title alone does not name what is meant. */
  label?: string;
  danger?: boolean;
  underlined?: boolean;
  /** Whether the link takes no more room than its line, within a text or beside a heading. */
  inline?: boolean;
};

/** Words that can be tapped, without a frame. Only they react, however wide their place is. */
export function TextLink({ title, label = title, danger, underlined, inline, ...tappable }: Props) {
  const palette = useCalPalette();
  const look = {
    color: danger ? palette.tones.bad.fg : palette.link,
    opacity: tappable.disabled ? 0.5 : 1,
    textDecorationLine: underlined ? 'underline' : 'none',
  } as const;
  return (
    <View style={styles.place}>
      <Tappable label={label} style={inline ? styles.inline : styles.block} {...tappable}>
        <Text style={[styles.text, look]}>{title}</Text>
      </Tappable>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { flexDirection: 'row', flexShrink: 1 },
  block: { flexShrink: 1, justifyContent: 'center', minHeight: 44 },
  // The area for a finger reaches beyond the line that the words take.
  inline: { flexShrink: 1, padding: 12, margin: -12 },
  text: { ...typography.text, lineHeight: 22, fontWeight: '700' },
});
