/*
 * Lays out a panel with a tinted icon square on the left and a column of texts on the right. The
 * column holds a head row, with the title and an optional pill, then the body, then whatever
 * children the caller passes. Colours for the icon come from the caller; those of the texts come
 * from the palette.
 */
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon, type IconShape } from '@/ui/Icon';
import { Panel } from '@/ui/Panel';

type Props = {
  icon: IconShape;
  color: string;
  /** The colour behind the icon. */
  tint: string;
  title: string;
  body: string;
  /** A word beside the title. */
  pill?: ReactNode;
  /**
   * Stands under the body, inside the text column, so it lines up with the words and not with the
   * icon.
   */
  children?: ReactNode;
};

/** Something worth knowing: an icon, a title and a few words. */
export function InfoCard({ icon, color, tint, title, body, pill, children }: Props) {
  const styles = useStyles();
  return (
    <Panel>
      <View style={styles.card}>
        <View style={[styles.icon, { backgroundColor: tint }]}>
          <Icon icon={icon} color={color} />
        </View>
        <View style={styles.texts}>
          <View style={styles.head}>
            <Text style={styles.title}>{title}</Text>
            {pill && <View>{pill}</View>}
          </View>
          <Text style={styles.body}>{body}</Text>
          {children}
        </View>
      </View>
    </Panel>
  );
}

/**
 * The flex on texts and title makes long words wrap in the room that is left, instead of pushing
 * the pill or themselves out of the card.
 */
const useStyles = paletteStyles((c) => ({
  card: { flexDirection: 'row', gap: spacing.md },
  icon: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
  texts: { flex: 1, gap: 2 },
  head: { flexDirection: 'row', justifyContent: 'space-between', gap: spacing.sm },
  title: { flex: 1, ...typography.text, lineHeight: 22, fontWeight: '700', color: c.text },
  body: { ...typography.detail, lineHeight: 20, color: c.text2 },
}));
