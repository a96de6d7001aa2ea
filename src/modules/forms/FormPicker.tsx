import { Text } from 'react-native';

import { apiClient } from '@/api/client';
import type { FormSummary } from '@/shared/forms';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { useLoaded } from '@/ui/loading/useLoaded';
import { Tappable } from '@/ui/Tappable';

import { FormsChrome, Muted, SectionTitle } from './kit';
import { selectForm } from './places';

/** The choice of a form, for a page that needs one while none is selected, or when the selected one is gone. */
export function FormPicker({ page }: { page: string }) {
  const loaded = useLoaded(['forms', 'items'], () => apiClient.formsItems(), 'Forms could not be loaded.');
  return (
    <FormsChrome page={page} loaded={loaded}>
      <SectionTitle title="Choose a form" detail="Open a form from All forms, or pick one here." />
      {loaded.data?.length === 0 && <Muted text="No forms yet." />}
      {loaded.data?.map((form) => (
        <FormChoice key={form.id} form={form} />
      ))}
    </FormsChrome>
  );
}

function FormChoice({ form: { id, name, status, responseCount } }: { form: FormSummary }) {
  const styles = useStyles();
  const about = `${status} · ${responseCount} responses`;
  return (
    <Tappable label={name} description={[about]} testID="forms-pick" onPress={() => selectForm(id)} style={styles.card}>
      <Text style={styles.name}>{name}</Text>
      <Muted text={about} />
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  card: {
    gap: spacing.xs,
    padding: spacing.lg,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line,
    backgroundColor: c.panel,
  },
  name: { ...typography.name, fontWeight: '700', color: c.text },
}));
