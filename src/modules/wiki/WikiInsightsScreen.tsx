import { Text } from 'react-native';

import { apiClient } from '@/api/client';
import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';
import { useLoaded } from '@/ui/loading/useLoaded';

import { insightLines } from './format';
import { WikiScreen } from './kit';

export function WikiInsightsScreen() {
  const { text } = useCalPalette();
  const insights = useLoaded(['wiki', 'insights'], apiClient.wikiInsights, 'Insights could not be loaded.');
  return (
    <WikiScreen page="Insights" loaded={insights}>
      {insights.data &&
        insightLines(insights.data).map((line) => (
          <Text key={line} style={{ ...typography.body, lineHeight: 24, color: text }}>
            {line}
          </Text>
        ))}
    </WikiScreen>
  );
}
