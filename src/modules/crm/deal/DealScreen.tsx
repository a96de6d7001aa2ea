import { QuietButton } from '@/ui/QuietButton';

import { useDeal } from '../board';
import { CrmScreen } from '../frames';
import { PageHead } from '../kit';
import type { CrmScreenProps } from '../routes';
import { DealPage } from './DealPage';

export function DealScreen({ route, navigation }: CrmScreenProps<'CrmDeal'>) {
  const { id, title } = route.params;
  const loaded = useDeal(id);
  const back = () =>
    navigation.getState().routes.length > 1 ? navigation.goBack() : navigation.replace('CrmPipeline');

  if (loaded.data) return <DealPage {...loaded.data} loaded={loaded} onBack={back} />;
  return (
    <CrmScreen title={(loaded.loading && title) || 'Deal'} lead="back" onBack={back} loaded={loaded}>
      <PageHead title="Deal" note={loaded.error ? '' : 'That deal is not on this pipeline.'} />
      <QuietButton title="Back to pipeline" onPress={back} />
    </CrmScreen>
  );
}
