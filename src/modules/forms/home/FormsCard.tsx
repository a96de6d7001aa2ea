/*
 * Lists the forms that match a status filter, each as a pressable row that opens the form by its
 * id. The filter table and the type of its keys are exported too, so the page that holds the
 * chosen filter and the list that applies it share one set of values. The choice itself is not
 * kept here but comes in as a prop.
 */
import { Text, View } from 'react-native';

import { countLabel } from '@/shared/basics/countLabel';
import type { FormSummary } from '@/shared/forms';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Panel } from '@/ui/Panel';
import { Tappable } from '@/ui/Tappable';

import { Muted, StatusBadge } from '../kit';
import { useOpenForm } from '../places';

/**
 * The first entry of each pair is compared with a form's status, apart from 'all', and the second
 * is the chip's text. The const assertion keeps the keys as literals, which Filter is derived
 * from.
 */
export const FILTERS = [
  ['all', 'All'],
  ['live', 'Live'],
  ['draft', 'Drafts'],
  ['closed', 'Closed'],
] as const;
export type Filter = (typeof FILTERS)[number][0];

export function FormsCard({ forms, filter }: { forms: FormSummary[]; filter: Filter }) {
  const openForm = useOpenForm();
  // Filtering keeps the incoming order. The unfiltered list is still needed below, to tell a
  // filter without matches from having no forms at all.
  const shown = forms.filter(({ status }) => filter === 'all' || status === filter);
  return (
    <Panel>
      <Heading text="Forms" />
      {shown.length === 0 && <Muted text={forms.length > 0 ? 'No forms in this filter.' : 'No forms yet.'} />}
      {shown.map((form) => (
        <FormRow key={form.id} form={form} onPress={() => openForm(form.id)} />
      ))}
    </Panel>
  );
}

function FormRow({ form, onPress }: { form: FormSummary; onPress: () => void }) {
  const styles = useStyles();
  const { name, status, creates, slug, responseCount } = form;
  return (
    <Tappable
      label={name}
      description={[status, countLabel(responseCount, 'response'), creates]}
      testID="forms-card"
      onPress={onPress}
      style={styles.row}
    >
      <Text style={styles.name}>{name}</Text>
      <Muted text={`${creates} · ${slug}`} />
      <View style={styles.facts}>
        <View style={styles.fact}>
          <Text style={styles.caption}>STATUS</Text>
          <StatusBadge status={status} />
        </View>
        <View style={styles.fact}>
          <Text style={styles.caption}>RESPONSES</Text>
          <Text style={styles.count}>{responseCount}</Text>
        </View>
      </View>
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  row: { gap: spacing.xs, paddingTop: spacing.md, borderTopWidth: 1, borderTopColor: c.line },
  name: { ...typography.name, fontWeight: '700', color: c.text },
  facts: { flexDirection: 'row', gap: spacing.xxxl, paddingTop: spacing.xs },
  fact: { alignItems: 'flex-start', gap: spacing.xs },
  caption: { ...typography.caption, fontWeight: '600', letterSpacing: 0.8, color: c.muted },
  count: { ...typography.name, color: c.text },
}));
