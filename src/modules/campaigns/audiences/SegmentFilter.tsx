import { apiClient } from '@/api/client';
import { overHeld, requestFrom, seenBefore } from '@/api/goesOnFrom';
import type { MarketingAudience } from '@/shared/marketing';
import { EVERYONE, readSegment, withTags } from '@/shared/segments';
import { Chip } from '@/ui/Chip';
import { useToldAround } from '@/ui/forms/unsavedPart';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { Kicker } from '@/ui/Kicker';
import { useAction } from '@/ui/loading/useAction';
import { OutlineButton } from '@/ui/OutlineButton';
import { SideBySide } from '@/ui/SideBySide';

import { splitTags } from '../format';
import { Field, Note } from '../kit';

type Props = { audience: MarketingAudience; onChanged: () => unknown };

const filterOf = ({ segmentJson }: MarketingAudience) => {
  const { tags } = readSegment(segmentJson);
  return { byTags: tags.length > 0, tags: tags.join(', ') };
};
const requestOf = ({ byTags, tags }: ReturnType<typeof filterOf>) => ({
  segmentJson: byTags ? withTags(splitTags(tags)) : EVERYONE,
});

/** Whom of an audience a campaign reaches. */
export function SegmentFilter({ audience, onChanged }: Props) {
  const { id, segmentJson } = audience;
  const form = useForm(filterOf(audience), `filter of ${id}`);
  const { byTags, tags } = form.values;
  const isTyped = form.changes.tags !== undefined;
  useUnsaved({ ...form, isChanged: isTyped });
  useToldAround(isTyped);
  const keep = async (wanted: string, before?: string) => {
    await apiClient.saveAudienceSegment(id, wanted, before);
    await onChanged();
  };
  const save = useAction(
    () =>
      form.save(async (values) => {
        // The stored filter may be written otherwise.
        const request = overHeld(requestFrom(values, requestOf), requestOf(filterOf(audience)), { segmentJson });
        await keep(request.segmentJson, seenBefore(request)?.segmentJson);
      }),
    undefined,
    { alert: 'Could not save' },
  );
  const saveEveryone = useAction(
    async () => {
      await keep(EVERYONE, segmentJson);
      form.reset();
    },
    undefined,
    { alert: 'Could not save' },
  );
  const { hasFilter } = readSegment(segmentJson);
  // The stored filter stays on show until the server has taken another one.
  const chooseEveryone = () => (hasFilter ? saveEveryone.run() : form.change({ byTags: false }));
  return (
    <>
      <Kicker text="Who a campaign includes" />
      <SideBySide label="Who a campaign includes">
        <Chip label="Everyone eligible" selected={!byTags} onPress={chooseEveryone} />
        <Chip label="By tags" selected={byTags} onPress={() => form.change({ byTags: true })} />
      </SideBySide>
      {byTags ? (
        <>
          <Field
            label="Tags"
            placeholder="vip, tasting"
            hint="Comma separated. A person matches if they have any of these tags."
            autoCapitalize="none"
            value={tags}
            onChangeText={(typed) => form.change({ tags: typed })}
          />
          <OutlineButton title="Save filter" saves={save} loading={save.running} onPress={save.run} />
        </>
      ) : (
        <Note text="The next send uses everyone eligible on this list." />
      )}
    </>
  );
}
