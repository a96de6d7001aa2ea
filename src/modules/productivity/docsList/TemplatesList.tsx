import { View } from 'react-native';

import { apiClient } from '@/api/client';
import { countLabel } from '@/shared/basics/countLabel';
import { spacing } from '@/theme/tokens';
import { DashedBox } from '@/ui/DashedBox';
import { ListFrame } from '@/ui/lists/ListFrame';
import { useLoaded } from '@/ui/loading/useLoaded';
import { PageTitle } from '@/ui/page/PageTitle';

import { useNewFile } from '../useNewFile';
import { emptyMessage } from './labels';
import { TemplateTile } from './TemplateTile';

export function TemplatesList() {
  const templates = useLoaded(
    ['productivity', 'doc templates'],
    apiClient.listDocTemplates,
    'Could not load documents.',
  );
  const { data } = templates;
  const create = useNewFile('doc');
  return (
    <ListFrame
      items={data ?? []}
      loaded={templates}
      header={
        <View style={{ padding: spacing.lg }}>
          <PageTitle title="Templates" lede={data ? countLabel(data.length, 'template') : ''} />
        </View>
      }
      empty={<DashedBox inset title={emptyMessage('templates', '')} />}
      renderItem={(template) => (
        <View style={{ paddingHorizontal: spacing.lg, paddingBottom: spacing.md }}>
          <TemplateTile
            template={template}
            disabled={create.running}
            onPress={() => create.run(template.title, template)}
          />
        </View>
      )}
    />
  );
}
