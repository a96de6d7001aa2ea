import { Text, View } from 'react-native';

import type { FormRecord } from '@/shared/forms';
import { spacing, typography } from '@/theme/tokens';
import { useRowLeft } from '@/ui/lists/useRowLeft';
import { Panel } from '@/ui/Panel';
import { QuietButton } from '@/ui/QuietButton';
import { SideBySide } from '@/ui/SideBySide';

import { FormsField } from '../kit';
import { FieldRow } from './FieldRow';
import type { useBuilder } from './useBuilder';
import type { PagesInWork } from './usePages';

const MOST_PAGES = 12;

type Props = { form: FormRecord; content: ReturnType<typeof useBuilder>['content']; pages: PagesInWork };

/** The form's name, and the page that is being worked on. */
export function PageCard({ form: { draft }, content: { values, change }, pages }: Props) {
  const { background, text: color } = draft.theme;
  const { page, number, field } = pages;
  const count = pages.pages.length;
  const hasMoved = useRowLeft(count);
  return (
    <Panel>
      <View style={{ gap: spacing.xs, padding: spacing.lg, borderRadius: 12, backgroundColor: background }}>
        <Text style={{ ...typography.heading, color }}>{values.name || 'Untitled form'}</Text>
        <Text style={{ ...typography.detail, color }}>
          {values.description || 'Description shows here after you add one.'}
        </Text>
      </View>
      <FormsField label="Name" value={values.name} onChangeText={(name) => change({ name })} />
      <FormsField
        label="Description"
        multiline
        value={values.description}
        onChangeText={(description) => change({ description })}
      />
      <FormsField label={`Page ${number}`} value={page?.title} onChangeText={pages.rename} />
      {page?.fields.map((one) => (
        <FieldRow
          key={one.id}
          field={one}
          actions={draft.actions}
          isOpen={one.id === field?.id}
          onPress={() => pages.editField(one.id)}
        />
      ))}
      <SideBySide>
        <QuietButton title="Add page" disabled={count >= MOST_PAGES} onPress={pages.addPage} />
        <QuietButton title="Remove page" disabled={count < 2 || hasMoved} onPress={pages.removePage} />
      </SideBySide>
    </Panel>
  );
}
