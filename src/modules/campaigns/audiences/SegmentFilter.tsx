import { useState } from 'react';

import { apiClient } from '@/api/client';
import type { MarketingAudience } from '@/shared/marketing';
import { EVERYONE, readSegment, withTags } from '@/shared/segments';
import { Chip } from '@/ui/Chip';
import { Kicker } from '@/ui/Kicker';
import { SideBySide } from '@/ui/SideBySide';
import { useAction } from '@/ui/useAction';

import { splitTags } from '../format';
import { Field, Note, OutlineButton } from '../kit';

type Props = { audience: MarketingAudience; onChanged: () => unknown };

/** Whom of an audience a campaign reaches. */
export function SegmentFilter({ audience: { id, segmentJson }, onChanged }: Props) {
  const { tags, hasFilter } = readSegment(segmentJson);
  const [byTags, setByTags] = useState(tags.length > 0);
  const [typed, setTyped] = useState(tags.join(', '));
  const save = useAction(
    async (segment: string) => {
      await apiClient.saveAudienceSegment(id, segment, segmentJson);
      await onChanged();
    },
    undefined,
    { alert: 'Could not save' },
  );
  // What is stored stays on show until the server has taken another filter.
  const chooseEveryone = () => (hasFilter ? save.run(EVERYONE) : setByTags(false));
  return (
    <>
      <Kicker text="Who a campaign includes" />
      <SideBySide label="Who a campaign includes">
        <Chip label="Everyone eligible" selected={!byTags} onPress={chooseEveryone} />
        <Chip label="By tags" selected={byTags} onPress={() => setByTags(true)} />
      </SideBySide>
      {byTags ? (
        <>
          <Field
            label="Tags"
            placeholder="vip, tasting"
            hint="Comma separated. A person matches if they have any of these tags."
            autoCapitalize="none"
            value={typed}
            onChangeText={setTyped}
          />
          <OutlineButton
            title="Save filter"
            saves={save}
            loading={save.running}
            onPress={() => save.run(withTags(splitTags(typed)))}
          />
        </>
      ) : (
        <Note text="The next send uses everyone eligible on this list." />
      )}
    </>
  );
}
