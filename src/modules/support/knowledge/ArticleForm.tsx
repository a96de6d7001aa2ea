/*
 * Edits a stored article, or writes a new one when none is given, with the same fields for both.
 * useForm holds what is typed, and save turns it into an update of the changed fields or a create
 * with the whole form. Saving and deleting call leave after their request is through, so a failed
 * one keeps the form and its text in view. The two actions lock each other's button and share one
 * error line.
 */
import { StyleSheet } from 'react-native';

import { apiClient } from '@/api/client';
import { ifThere } from '@/api/errors';
import { goingOnFrom, requestFrom, seenBefore } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import { keysGoTo } from '@/platform/keys/keysGoOn';
import type { KbArticle } from '@/shared/support';
import { spacing } from '@/theme/tokens';
import { ErrorLine } from '@/ui/ErrorLine';
import { LabeledField } from '@/ui/forms/LabeledField';
import { SwitchRow } from '@/ui/forms/SwitchRow';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { GoldButton } from '@/ui/GoldButton';
import { together, useAction } from '@/ui/loading/useAction';
import { OutlineButton } from '@/ui/OutlineButton';
import { PageTitle } from '@/ui/page/PageTitle';

import { ReadyList } from './ReadyList';

/**
 * The start of a blank form. Its category is null, like that of a stored article without one, so
 * both take the same path into the form.
 */
const NEW = { title: '', category: null, body: '', published: false };

/** The request without an empty category: such an article has none. */
const asRequest = <Fields extends { category?: string }>({ category, ...fields }: Fields) => ({
  ...fields,
  ...(category !== undefined && { category: category.trim() || null }),
});

/** Writes an article, or changes the given one. Tags are not shown here, so they stay as they are. */
export function ArticleForm({ article }: { article?: KbArticle }) {
  const { title, category, body, published } = article ?? NEW;
  // A text field cannot hold null, so a missing category becomes an empty string here, and
  // asRequest turns it back into null on the way out.
  const form = useForm({ title, category: category ?? '', body, published }, article?.id);
  const { values, change } = form;
  const leave = useUnsaved(form);

  const save = useAction(
    () =>
      form.save(
        async (all, changes) => {
          // A category that is not among the changes stays out of the request, while one that was
          // cleared or holds just spaces is sent as null.
          const request = requestFrom(changes, asRequest);
          // These are the article's title and body as loaded, not the typed ones. They go along
          // even when neither was changed, and where seenBefore gives the same key its value wins.
          const seen = { title, body, ...seenBefore(request) };
          if (article) await apiClient.updateSupportKb(article.id, goingOnFrom(seen, request));
          else await apiClient.createSupportKb({ ...asRequest(all), tags: [] });
          // Must wait for the request: leaving earlier would give up the form while the save could
          // still fail.
          leave();
          sayAloud(article ? 'Saved' : 'Created');
        },
        { published: values.published },
      ),
    'Save failed',
  );
  // The article comes in as an argument, since the delete button is there only when one was given.
  // That spares a check for undefined inside.
  const remove = useAction(async (shown: KbArticle) => {
    // A failure that ifThere lets pass still leaves the form, as the article counts as deleted.
    // One that it throws again keeps the form open.
    await apiClient.deleteSupportKb(shown.id, shown).catch(ifThere);
    leave();
  }, 'Delete failed');
  // One flag covers both actions, so an article cannot be saved while its deletion is under way,
  // or the other way round.
  const isBusy = save.running || remove.running;

  return (
    <>
      <PageTitle
        title={article ? 'Edit article' : 'New article'}
        lede="Drafts stay off the public site until you save with publish on."
      />
      <LabeledField
        ref={article ? undefined : keysGoTo}
        label="Title"
        placeholder="Article title"
        autoCapitalize="sentences"
        style={styles.title}
        value={values.title}
        onChangeText={(typed) => change({ title: typed })}
      />
      <LabeledField
        label="Category"
        placeholder="Optional"
        autoCapitalize="sentences"
        value={values.category}
        onChangeText={(typed) => change({ category: typed })}
      />
      <LabeledField
        label="Body"
        placeholder="Write the answer"
        autoCapitalize="sentences"
        multiline
        style={styles.body}
        value={values.body}
        onChangeText={(typed) => change({ body: typed })}
      />
      <ReadyList {...values} />
      <SwitchRow
        title={values.published ? 'On the public site' : 'Draft. Not on the public site.'}
        label="On the public site"
        hint="Changes when you save."
        value={values.published}
        onChange={(published) => change({ published })}
      />
      <ErrorLine text={together(save, remove).error} />
      <GoldButton
        title={isBusy ? 'Saving…' : article ? 'Save' : 'Create'}
        disabled={isBusy || values.title.trim() === ''}
        onPress={save.run}
      />
      {article && <OutlineButton danger title="Delete article" disabled={isBusy} onPress={() => remove.run(article)} />}
    </>
  );
}

/**
 * A minimum height, unlike a fixed one, lets the body field grow with its text.
 */
const styles = StyleSheet.create({
  title: { fontSize: 18, fontWeight: '700' },
  body: { minHeight: 160, lineHeight: 22, marginTop: spacing.xs },
});
