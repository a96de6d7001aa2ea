import { StyleSheet, View } from 'react-native';

import { apiClient } from '@/api/client';
import { havingSeen, requestFrom } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import { keysGoTo } from '@/platform/keys/keysGoOn';
import { capitalized } from '@/shared/basics/capitals';
import { isOpen, PORTAL_ACCESS_MODES, type PortalDocPage, type PortalPageStatus } from '@/shared/portal';
import { spacing } from '@/theme/tokens';
import { confirm } from '@/ui/dialogs/dialogs';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { together, useAction } from '@/ui/loading/useAction';

import { PortalButton, PortalError, PortalField, PortalNote } from '../kit';
import { usePortalOverview } from '../usePortal';

const DELETION = { title: 'Delete page', message: 'This removes the page from the portal.', action: 'Delete' };

const WITHDRAWAL = {
  title: 'Save as a draft?',
  message: 'Readers no longer find this page until you publish it.',
  action: 'Save draft',
};

type Props = { portalId: string; id?: string; page: Omit<PortalDocPage, 'id'> };

/** Writes a page, or changes the one of the given id. */
export function PageForm({ portalId, id, page }: Props) {
  const { title, path, body, audience, status } = page;
  const form = useForm({ title, path, body, audience, status }, id);
  const { values, change } = form;
  const leave = useUnsaved(form);
  const { overview } = usePortalOverview();
  const portal = overview?.portals.find((one) => one.id === portalId);
  const isRead = id && status === 'published' && audience === 'public' && portal && isOpen(portal);
  const save = useAction(async (chosen: PortalPageStatus) => {
    if (isRead && chosen === 'draft' && !(await confirm(WITHDRAWAL))) return;
    await form.save(
      async (typed) => {
        const request = requestFrom(typed, (all) => ({ ...all, title: all.title.trim(), path: all.path.trim() }));
        const input = havingSeen({ isOpen: portal && isOpen(portal) }, request);
        await (id ? apiClient.portalSavePage(portalId, id, input) : apiClient.portalCreatePage(portalId, input));
        leave();
        sayAloud(chosen === 'published' ? 'Published' : 'Saved');
      },
      { status: chosen, audience: values.audience },
    );
  }, 'The page was not saved.');
  const remove = useAction(async (pageId: string) => {
    if (!(await confirm(DELETION))) return;
    await apiClient.portalDeletePage(pageId, page);
    leave();
  }, 'The page was not deleted.');
  const steps = together(save, remove);

  return (
    <>
      <PortalField
        ref={id ? undefined : keysGoTo}
        label="Title"
        value={values.title}
        onChangeText={(typed) => change({ title: typed })}
      />
      <PortalField label="Path" value={values.path} onChangeText={(typed) => change({ path: typed })} />
      <PortalField label="Markdown" multiline value={values.body} onChangeText={(typed) => change({ body: typed })} />
      <PortalNote
        text={`Audience ${values.audience}. Status ${status}. ${values.audience === 'public' ? 'Saving as published makes the page readable on a live public portal.' : 'It is read in the app only.'}`}
      />
      <View role="group" aria-label="Audience" style={styles.audiences}>
        {PORTAL_ACCESS_MODES.map((mode) => (
          <View key={mode} style={styles.audience}>
            <PortalButton
              compact
              chosen={mode === values.audience}
              tone={mode === values.audience ? 'gold' : 'outline'}
              title={capitalized(mode)}
              onPress={() => change({ audience: mode })}
            />
          </View>
        ))}
      </View>
      <PortalError text={steps.error} />
      <PortalButton
        title="Save draft"
        busy={save.running && 'Saving…'}
        disabled={steps.running}
        onPress={() => save.run('draft')}
      />
      <PortalButton tone="outline" title="Publish" disabled={steps.running} onPress={() => save.run('published')} />
      {id && <PortalButton tone="danger" title="Delete" disabled={steps.running} onPress={() => remove.run(id)} />}
    </>
  );
}

const styles = StyleSheet.create({
  audiences: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  audience: { flexGrow: 1 },
});
