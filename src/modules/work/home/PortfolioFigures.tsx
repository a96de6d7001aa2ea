import { Text } from 'react-native';

import type { PortfolioSummary } from '@/shared/projects';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { SideBySide } from '@/ui/SideBySide';

/** How all projects stand together. */
export function PortfolioFigures({ summary }: { summary: PortfolioSummary }) {
  const styles = useStyles();
  const { activeProjects, openItems, avgProgress, atRisk } = summary;
  return (
    <SideBySide>
      {[`${activeProjects} projects`, `${openItems} open`, `${avgProgress}%`, `${atRisk} at risk`].map((figure) => (
        <Text key={figure} style={styles.tile}>
          {figure}
        </Text>
      ))}
    </SideBySide>
  );
}

const useStyles = paletteStyles((c) => ({
  tile: {
    ...typography.label,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    borderRadius: 10,
    borderWidth: 1,
    borderColor: c.line,
    overflow: 'hidden',
    color: c.text,
    backgroundColor: c.card,
  },
}));
