import type { ComponentProps, ReactNode } from 'react';
import { Text } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { Note } from '@/ui/Note';
import { Panel } from '@/ui/Panel';
import { Page } from '@/ui/page/Page';
import { Tappable } from '@/ui/Tappable';

type Props = Omit<ComponentProps<typeof Page>, 'module' | 'title' | 'lead'> & { page: string; back?: boolean };

/** The frame of every Wiki screen. */
export const WikiScreen = ({ page, back = false, ...frame }: Props) => (
  <Page module="Wiki" title={page} lead={back ? 'back' : 'menu'} {...frame} />
);

export const Paragraph = ({ children }: { children: ReactNode }) => <Note text={children} />;

type CardProps = { title: string; detail: string; onPress: () => void; testID?: string };

/** A page or a space that a tap opens. */
export function WikiCard({ title, detail, onPress, testID }: CardProps) {
  const styles = useStyles();
  return (
    <Tappable label={`${title}, ${detail}`} testID={testID} onPress={onPress}>
      <Panel>
        <Text style={styles.title}>{title}</Text>
        <Paragraph>{detail}</Paragraph>
      </Panel>
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  title: { ...typography.name, fontWeight: '700', color: c.text },
}));
