import { ActivityIndicator, Text } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { ErrorBox } from '@/ui/ErrorBox';
import { Screen } from '@/ui/page/Screen';
import { TopBar } from '@/ui/page/TopBar';

import { useMailStore } from '../mail.store';

/** A spinner or an error in the place of a message that has not loaded. */
export function MissingMessage({ id }: { id: string }) {
  const styles = useStyles();
  const { accent } = useCalPalette();
  const loading = useMailStore((s) => s.detailLoading === id);
  const error = useMailStore((s) => s.error);
  const loadDetail = useMailStore((s) => s.loadDetail);
  return (
    <Screen>
      <TopBar title="" />
      {loading && <ActivityIndicator size="large" color={accent} style={{ flex: 1 }} />}
      {!loading && error && <ErrorBox text={error} onRetry={() => loadDetail(id)} />}
      {!loading && !error && <Text style={styles.missing}>Message not found</Text>}
    </Screen>
  );
}

const useStyles = paletteStyles((c) => ({
  missing: { marginTop: 96, textAlign: 'center', ...typography.body, color: c.muted },
}));
