import { View } from 'react-native';

import type { FormResponse, FormStats } from '@/shared/forms';
import { spacing } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Panel } from '@/ui/Panel';

import { Muted } from '../kit';
import { ChoiceCard } from './ChoiceCard';
import { DayBars } from './DayBars';

export const Summary = ({ stats, responses }: { stats: FormStats; responses: FormResponse[] }) => (
  <>
    {stats.choices.length === 0 && <Muted text="No choice questions yet." />}
    {stats.choices.map((choice) => (
      <ChoiceCard key={choice.fieldId} choice={choice} />
    ))}
    <DayBars responses={responses} />
    <Panel>
      <Heading text="Drafts stopped on a page" />
      {stats.dropOff.map(({ page, title, drafts }) => (
        <View key={page} style={{ flexDirection: 'row', justifyContent: 'space-between', gap: spacing.md }}>
          <Muted text={`Page ${page} · ${title}`} />
          <Muted text={drafts} />
        </View>
      ))}
    </Panel>
  </>
);
