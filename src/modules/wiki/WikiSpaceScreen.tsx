import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import { AccentButton } from '@/ui/AccentButton';
import { LabeledField } from '@/ui/forms/LabeledField';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { useAction } from '@/ui/loading/useAction';
import { useLoaded } from '@/ui/loading/useLoaded';
import { rowsOf } from '@/ui/page/Page';

import { Paragraph, WikiCard, WikiScreen } from './kit';
import type { WikiScreenProps } from './routes';

const NEW_PAGE = { title: '' };

export function WikiSpaceScreen({ route, navigation }: WikiScreenProps<'WikiSpace'>) {
  const { id: spaceId, title } = route.params;
  const ask = () => apiClient.wikiSpace(spaceId);
  const loaded = useLoaded(['wiki', 'space', spaceId], ask, 'This space could not be loaded.');
  const { space, pages } = loaded.data ?? {};
  const open = (page: { id: string; title: string }) =>
    navigation.navigate('WikiPage', { id: page.id, title: page.title });

  const draft = useForm(NEW_PAGE);
  useUnsaved({ isChanged: draft.isChanged && !draft.isSaving }); // The page is made also for people who have gone on.
  const create = useAction(
    () =>
      draft.save(async (typed) => {
        const page = requestFrom(typed, ({ title: name }) => ({ spaceId, title: name.trim(), body: '' }));
        open(await apiClient.wikiCreatePage(page));
      }),
    'The page was not created.',
  );

  return (
    <WikiScreen
      back
      page={space?.name ?? title ?? 'Space'}
      loaded={loaded}
      error={create.error}
      rows={rowsOf(pages, (page) => (
        <WikiCard testID={`wiki-page-${page.id}`} title={page.title} detail={page.pill} onPress={() => open(page)} />
      ))}
    >
      {space && (
        <Paragraph>
          {space.description || 'No description yet.'} · {space.ownerName}
        </Paragraph>
      )}
      <LabeledField
        label="New page"
        autoCapitalize="sentences"
        maxLength={200}
        editable={space?.canWrite !== false}
        hint={space?.canWrite === false ? `You can read “${space.name}”, but not write in it.` : undefined}
        value={draft.values.title}
        onChangeText={(text) => draft.change({ title: text })}
        onSubmitEditing={() => space?.canWrite && draft.values.title.trim() && create.run()}
      />
      <AccentButton
        title="Create page"
        disabled={!space?.canWrite || !draft.values.title.trim()}
        loading={create.running}
        onPress={create.run}
      />
    </WikiScreen>
  );
}
