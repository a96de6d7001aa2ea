import type { ComponentProps, ReactNode } from 'react';
import { Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { GOLD, ON_GOLD } from '@/theme/palettes';
import { colors, spacing, typography } from '@/theme/tokens';
import { Button, type ButtonProps } from '@/ui/Button';
import { SwitchRow, type SwitchRowProps } from '@/ui/forms/SwitchRow';
import { Note } from '@/ui/Note';
import { Panel } from '@/ui/Panel';
import { Page } from '@/ui/page/Page';

type ScreenProps = Omit<ComponentProps<typeof Page>, 'module' | 'title' | 'lead'> & { page: string; back?: boolean };

/** The frame of Relay's screens. */
export const RelayScreen = ({ page, back = false, ...frame }: ScreenProps) => (
  <Page module="Relay" title={page} menuLabel="Relay menu" lead={back ? 'back' : 'menu'} retry="Retry" {...frame} />
);

export const RelayButton = (props: ButtonProps) => <Button color={GOLD} labelColor={ON_GOLD} {...props} />;

/** Relay's main button, navy in both appearances. On the dark ground a line shows where it ends. */
export function PrimaryButton(props: ButtonProps) {
  const { dark, dash } = useCalPalette();
  return <Button color={colors.primary} borderColor={dark ? dash : colors.primary} {...props} />;
}

/** A remark that explains what stands beside it. */
export const Hint = Note;

type ItemProps = { title: string; subtitle?: string; meta?: string };

/** One thing of a list, in two lines. */
export function ItemText({ title, subtitle, meta }: ItemProps) {
  const styles = useStyles();
  return (
    <View style={layout.item}>
      <View style={layout.texts}>
        <Text style={styles.title}>{title}</Text>
        {subtitle && <Note text={subtitle} />}
      </View>
      {meta && <Text style={styles.meta}>{meta}</Text>}
    </View>
  );
}

/** A thing of a list with what can be done with it. */
export const ItemCard = ({ children, ...item }: ItemProps & { children?: ReactNode }) => (
  <Panel>
    <ItemText {...item} />
    {children}
  </Panel>
);

/** Links side by side. */
export const Links = ({ children }: { children: ReactNode }) => <View style={layout.links}>{children}</View>;

/** A switch that shows the server's state, whatever was tapped. */
export function RelaySwitch(props: SwitchRowProps) {
  const { dark, accent } = useCalPalette();
  return <SwitchRow color={dark ? accent : colors.primary} {...props} />;
}

const layout = {
  item: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1, gap: 2 },
  links: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.lg },
} as const;

const useStyles = paletteStyles((c) => ({
  title: { ...typography.name, color: c.text },
  meta: { ...typography.caption, fontWeight: '700', color: c.text2 },
}));
