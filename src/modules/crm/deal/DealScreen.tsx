import { useState } from 'react';

import { QuietButton } from '@/ui/QuietButton';

import { useDeal } from '../board';
import { CrmScreen } from '../frames';
import { PageHead } from '../kit';
import type { CrmScreenProps } from '../routes';
import { DealPage } from './DealPage';

const GONE = 'That deal is not on this pipeline.';

export function DealScreen({ route, navigation }: CrmScreenProps<'CrmDeal'>) {
  const { id, title } = route.params;
  const loaded = useDeal(id);
  const back = () =>
    navigation.getState().routes.length > 1 ? navigation.goBack() : navigation.replace('CrmPipeline');

  const [last, setLast] = useState(loaded.data);
  if (loaded.data && loaded.data !== last) setLast(loaded.data);
  // A colleague may have deleted the deal meanwhile. What was typed for it can still be read and copied.
  const isGone = loaded.data === null;
  if (last) return <DealPage {...last} loaded={isGone ? { ...loaded, error: GONE } : loaded} onBack={back} />;
  return (
    <CrmScreen title={(loaded.loading && title) || 'Deal'} lead="back" onBack={back} loaded={loaded}>
      <PageHead title="Deal" note={loaded.error ? '' : GONE} />
      <QuietButton title="Back to pipeline" onPress={back} />
    </CrmScreen>
  );
}
