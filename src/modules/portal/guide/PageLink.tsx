import { Text } from 'react-native';

import type { PortalPreview } from '@/shared/portal';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

import { PortalCard, PortalNote } from '../kit';

type Props = { page: PortalPreview['pages'][number]; isOpen: boolean; onOpen: () => void };

export function PageLink({ page: { title, path, status }, isOpen, onOpen }: Props) {
  const styles = useStyles();
  return (
    <PortalCard>
      <Tappable label={title} aria-selected={isOpen} hitSlop={12} onPress={onOpen}>
        <Text style={styles.title}>{title}</Text>
      </Tappable>
      <PortalNote text={`${path} · ${status}`} />
    </PortalCard>
  );
}

const useStyles = paletteStyles((c) => ({ title: { ...typography.name, fontWeight: '700', color: c.link } }));
