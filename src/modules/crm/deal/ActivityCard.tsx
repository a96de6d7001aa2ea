import { useState } from 'react';

import { apiClient } from '@/api/client';
import { ofWish } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import { replaced } from '@/shared/basics/lists';
import { type ActivityType, inOrder } from '@/shared/crm';
import { type TypedText, useTypedText, withoutSent } from '@/ui/forms/useTypedText';
import { Heading } from '@/ui/Heading';
import { Panel } from '@/ui/Panel';
import { QuietButton } from '@/ui/QuietButton';
import { SideBySide } from '@/ui/SideBySide';

import { refresh } from '../board';
import { dueOrNull } from '../format';
import { CrmChip, CrmField, CrmNote } from '../kit';
import { ActivityRow } from './ActivityRow';
import { LoadFailure } from './LoadFailure';
import { useActivities } from './useHistory';

const TYPES: [type: ActivityType, label: string][] = [
  ['call', 'Call'],
  ['meeting', 'Meeting'],
  ['task', 'Task'],
  ['email', 'Log email'],
];

type Props = {
  dealId: string;
  busy: boolean;
  onLog: (log: () => Promise<unknown>) => void;
  step: TypedText;
};

/** The next steps of a deal. */
export function ActivityCard({ dealId, busy, onLog, step: [title, setTitle, wish] }: Props) {
  const activities = useActivities(dealId);
  const { data, show } = activities;
  const [type, setType] = useState<ActivityType>('task');
  const [when, setWhen] = useTypedText(`day of the next step of ${dealId}`);

  const log = () =>
    onLog(async () => {
      const step = ofWish(wish, { type, title: title.trim(), dealId, dueAt: dueOrNull(when) });
      const logged = await apiClient.crmCreateActivity(step);
      sayAloud('Added');
      setTitle(withoutSent(title));
      setWhen(withoutSent(when));
      show((now = []) => inOrder([...now, logged]));
      refresh();
    });

  return (
    <Panel>
      <Heading text="Activity" />
      <SideBySide label="Kind of activity">
        {TYPES.map(([key, label]) => (
          <CrmChip key={key} label={label} on={type === key} onPress={() => setType(key)} />
        ))}
      </SideBySide>
      <CrmField label="When" placeholder="YYYY-MM-DD" value={when} onChangeText={setWhen} />
      <CrmField label="What needs to happen" value={title} onChangeText={setTitle} />
      <QuietButton title={busy ? 'Adding…' : 'Log activity'} disabled={busy || !title.trim()} onPress={log} />
      <LoadFailure loaded={activities} />
      {data?.length === 0 && <CrmNote text="No steps logged yet." />}
      {data?.map((activity) => (
        <ActivityRow
          key={activity.id}
          activity={activity}
          onChanged={(changed) => show((now) => now && inOrder(replaced(now, changed)))}
        />
      ))}
    </Panel>
  );
}
