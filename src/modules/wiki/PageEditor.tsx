import { apiClient } from '@/api/client';
import type { WikiPageDetail, WikiPageLink } from '@/shared/wiki';
import { AccentButton } from '@/ui/AccentButton';
import { LabeledField } from '@/ui/LabeledField';
import { QuietButton } from '@/ui/QuietButton';
import { together, useAction } from '@/ui/useAction';
import { useForm } from '@/ui/useForm';
import type { LoadState } from '@/ui/useLoaded';
import { useOthersText } from '@/ui/useOthersText';
import { useSaid } from '@/ui/useSaid';
import { useUnsaved } from '@/ui/useUnsaved';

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
  const { id, spaceId, title, canWrite, status } = page;
  const form = useForm({ body: page.body });
  useUnsaved(form);
  const others = useOthersText(page.body, form.isChanged);
  const [said, say] = useSaid<string>();

  const store = () =>
    form.save(async ({ body }) => {
      others.check((await apiClient.wikiPage(id)).body, body);
      onChange(await apiClient.wikiSavePage(id, { spaceId, title, body }));
      others.saved(body);
    });
  /** Nobody publishes words that they have not read. */
  const look = async () => {
    const now = await apiClient.wikiPage(id);
    onChange(now);
    if (now.body !== page.body)
      throw new Error('Somebody else has just changed this page. Read it before you publish.');
  };
  const save = useAction(async () => {
    await store();
    say('Saved.');
  }, 'The page was not saved.');
  /** Readers get what stands on the screen. */
  const publish = useAction(async () => {
    await (form.isChanged ? store() : look());
    onChange(await apiClient.wikiPublish(id));
    say('Submitted.');
  }, 'The page was not published.');
  const verify = useAction(async () => onChange(await apiClient.wikiVerify(id)), 'Not verified.');

  const steps = together(save, publish, verify);
  const needsReview = page.approvalRequired && status !== 'published';
  return (
    <WikiScreen back page={title} loaded={loaded} error={steps.error}>
      <Paragraph>
        {page.spaceName} · {page.pill} · {page.ownerName}
      </Paragraph>
      <LabeledField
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
            <QuietButton title="Verify" disabled={steps.running} loading={verify.running} onPress={verify.run} />
          )}
        </>
      )}
      {said && !steps.running && <Paragraph>{said}</Paragraph>}
      <PageFacts page={page} onOpen={onOpen} />
    </WikiScreen>
  );
}
