import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import { keysGoTo } from '@/platform/keys/keysGoOn';
import type { WikiPageDetail, WikiPageLink } from '@/shared/wiki';
import { AccentButton } from '@/ui/AccentButton';
import { LabeledField } from '@/ui/forms/LabeledField';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { together, useAction } from '@/ui/loading/useAction';
import type { LoadState } from '@/ui/loading/useLoaded';
import { useSaid } from '@/ui/loading/useSaid';
import { QuietButton } from '@/ui/QuietButton';
import { SaidLine } from '@/ui/SaidLine';

import { Paragraph, WikiScreen } from './kit';
import { PageFacts } from './PageFacts';

type Props = {
  page: WikiPageDetail;
  loaded: LoadState;
  onChange: (page: WikiPageDetail) => void;
  onOpen: (page: WikiPageLink) => void;
};

/** The text of a page, and its way to the readers. */
export function PageEditor({ page, loaded, onChange, onOpen }: Props) {
  const { id, spaceId, title, canWrite, status, visibility } = page;
  const form = useForm({ body: page.body }, page.id);
  useUnsaved(form);
  const [said, say] = useSaid<string | null>();

  /** Shows the changed page. After a refusal, it shows the page as it stands by now, below what is typed. */
  const show = async (changed: Promise<WikiPageDetail>) =>
    onChange(
      await changed.catch(async (failure) => {
        onChange(await apiClient.wikiPage(id));
        throw failure;
      }),
    );
  const store = () =>
    form.save((values) =>
      show(
        apiClient.wikiSavePage(
          id,
          requestFrom(values, ({ body }) => ({ spaceId, title, body })),
        ),
      ),
    );
  const save = useAction(async () => {
    await store();
    say('Saved.');
  }, 'The page was not saved.');
  /** Publishes what stands on the screen, and nothing that this person has not read. */
  const publish = useAction(async () => {
    if (form.isChanged) await store();
    await show(apiClient.wikiPublish(id, { title, body: form.values.body, visibility }));
    say('Submitted.');
  }, 'The page was not published.');
  const verify = useAction(async () => {
    say(null); // The button says that it was saved.
    await show(apiClient.wikiVerify(page.id, page));
  }, 'Not verified.');

  const steps = together(save, publish, verify);
  const needsReview = page.approvalRequired && (status !== 'published' || form.isChanged);
  return (
    <WikiScreen back page={title} loaded={loaded} error={steps.error}>
      <Paragraph>
        {page.spaceName} · {page.pill} · {page.ownerName}
      </Paragraph>
      {page.approvalRequired && status !== 'published' && (
        <Paragraph>{`This text is not approved yet.${page.approved ? ' The approved one stands below.' : ''}`}</Paragraph>
      )}
      <LabeledField
        ref={page.body ? undefined : keysGoTo}
        label="Body"
        multiline
        autoCapitalize="sentences"
        editable={canWrite}
        maxLength={200_000}
        style={{ minHeight: 180 }}
        value={form.values.body}
        onChangeText={(body) => form.change({ body })}
      />
      {canWrite && (
        <>
          <AccentButton title="Save" disabled={steps.running} loading={save.running} onPress={save.run} />
          <QuietButton
            title={needsReview ? 'Submit for review' : 'Publish'}
            disabled={steps.running}
            loading={publish.running}
            onPress={publish.run}
          />
          {status === 'published' && (
            <QuietButton
              title="Verify"
              saves={verify}
              done="Verified"
              disabled={steps.running}
              loading={verify.running}
              onPress={verify.run}
            />
          )}
        </>
      )}
      <SaidLine text={steps.running || steps.error ? null : said} />
      <PageFacts page={page} onOpen={onOpen} />
    </WikiScreen>
  );
}
