/*
 * Shows the templates as panels, each with a button that creates a form from it under the name
 * typed at the top. One creation hook serves the whole page, so the name, the error and the
 * running state are shared by all the buttons. Template draws a panel and takes its button as
 * children, which leaves it without knowledge of how forms are created.
 */
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import type { FormTemplate } from '@/shared/forms';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { useLoaded } from '@/ui/loading/useLoaded';
import { Panel } from '@/ui/Panel';
import { Pill } from '@/ui/Pill';
import { QuietButton } from '@/ui/QuietButton';

import { FormsChrome, FormsField, Muted, SectionTitle } from '../kit';
import { TITLES } from '../places';
import { useCreateForm } from './useCreateForm';

export function FormsTemplates() {
  const loaded = useLoaded(['forms', 'templates'], apiClient.formTemplates, 'Templates could not be loaded.');
  // The page path is part of the key under which the typed name is kept, so this name is separate
  // from the one on the home page.
  const creation = useCreateForm('templates');
  // The first argument of the running call is the template id given to run. With nothing running
  // inUse is undefined and matches no template, so only the pressed button reads "Creating…".
  const [inUse] = creation.runningWith ?? [];
  return (
    <FormsChrome page={TITLES.templates} loaded={loaded} waiting="Loading templates…" error={creation.error}>
      <SectionTitle
        title="Templates"
        detail="Each template copies into a new form, with its fields and actions already set up."
        testID="forms-templates"
      />
      <FormsField
        label="Form name"
        testID="forms-template-name"
        placeholder="Name the new form"
        value={creation.name}
        onChangeText={creation.setName}
      />
      {loaded.data?.map((template) => (
        <Template key={template.id} template={template}>
          <QuietButton
            title={template.id === inUse ? 'Creating…' : '+ Use'}
            of={template.name}
            disabled={!creation.canCreate}
            onPress={() => creation.run(template.id)}
          />
        </Template>
      ))}
      <Muted text="People, Events, Inventory, and the other suite templates in the design are not connected. These four copy into a real form." />
    </FormsChrome>
  );
}

/**
 * The button sits in the foot beside the pill, and wraps below it when the row is too narrow for
 * both.
 */
function Template({ template, children }: { template: FormTemplate; children: ReactNode }) {
  const styles = useStyles();
  const { name, blurb, creates } = template;
  return (
    <Panel>
      <Text style={styles.name}>{name}</Text>
      <Muted text={blurb} />
      <View style={styles.foot}>
        <Pill text={creates} tone="new" />
        {children}
      </View>
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  name: { ...typography.name, fontWeight: '700', color: c.text },
  foot: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.md,
  },
}));
