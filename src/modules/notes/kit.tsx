import type { ComponentProps, ReactNode } from 'react';
import { Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Button, type ButtonProps } from '@/ui/Button';
import { Note } from '@/ui/Note';
import { Page } from '@/ui/page/Page';
import { Tappable } from '@/ui/Tappable';

type PageProps = Omit<ComponentProps<typeof Page>, 'module' | 'title' | 'lead'> & {
  page: string;
  /** Whether the button at the left leads back, and does not open the drawer. */
  back?: boolean;
};

/** The frame of all that Notes shows. */
export const NotesPage = ({ page, back = false, ...rest }: PageProps) => (
  <Page module="Notes" title={page} lead={back ? 'back' : 'menu'} {...rest} />
);

export const Paragraph = ({ children }: { children: ReactNode }) => <Note text={children} />;

export const SaveNote = () => (
  <Paragraph>Saved on the server when you press Save. This is not a multi-device merge.</Paragraph>
);

/** The main button of a section. */
export function DarkButton(props: ButtonProps) {
  const { dark, line2 } = useCalPalette();
  return <Button compact color="#111827" borderColor={dark ? line2 : undefined} {...props} />;
}

type RowProps = { title: string; detail?: string; onPress?: () => void; children?: ReactNode };

/** One of several notes or notebooks. */
export function Row({ title, detail, onPress, children }: RowProps) {
  const styles = useStyles();
  const texts = (
    <>
      <Text style={styles.title}>{title}</Text>
      {detail && <Paragraph>{detail}</Paragraph>}
    </>
  );
  return (
    <View style={styles.row}>
      {onPress ? (
        <Tappable label={[title, detail].filter(Boolean).join(', ')} onPress={onPress} style={styles.texts}>
          {texts}
        </Tappable>
      ) : (
        <View style={styles.texts}>{texts}</View>
      )}
      {children && <View style={styles.buttons}>{children}</View>}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  row: { borderBottomWidth: 1, borderBottomColor: c.line },
  texts: { justifyContent: 'center', minHeight: 52, paddingVertical: spacing.sm },
  title: { ...typography.name, fontWeight: '700', color: c.text },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.lg },
}));
