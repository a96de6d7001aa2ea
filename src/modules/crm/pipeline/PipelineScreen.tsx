import { useState } from 'react';

import { apiClient } from '@/api/client';
import { countLabel } from '@/shared/basics/countLabel';
import { AccentButton } from '@/ui/AccentButton';
import { SearchField } from '@/ui/forms/SearchField';
import { useLoaded } from '@/ui/loading/useLoaded';
import { useMinute, useToday } from '@/ui/loading/useToday';
import { SideBySide } from '@/ui/SideBySide';

import { refresh, showDeal, useBoard } from '../board';
import { CrmListScreen, CrmScreen } from '../frames';
import { CrmChip, CrmNote, PageHead } from '../kit';
import { money } from '../money';
import { monthNow } from '../months';
import type { CrmScreenProps } from '../routes';
import { DealBoard } from './DealBoard';
import { DealCard } from './DealCard';
import { DealFilters } from './DealFilters';
import { EVERYTHING, figuresOf, isShown } from './figures';
import { NewDealSheet } from './NewDealSheet';
import { PipelineFigures } from './PipelineFigures';
import { StagesSheet } from './StagesSheet';

export function PipelineScreen({ navigation }: CrmScreenProps<'CrmPipeline'>) {
  const month = monthNow(useToday());
  const now = useMinute();
  const board = useBoard();
  const forecast = useLoaded(['crm', 'forecast', month], () => apiClient.crmForecast(month));
  const [isBoard, setBoard] = useState(true);
  const [filter, setFilter] = useState(EVERYTHING);
  const [hasFilters, setFilters] = useState(false);
  const [sheet, setSheet] = useState<'deal' | 'stages' | null>(null);

  if (!board.data) return <CrmScreen title="Pipeline" loaded={board} />;

  const { pipeline, deals } = board.data;
  const name = pipeline.name || 'Pipeline';
  const figures = figuresOf(deals, now);
  const shown = deals.filter((deal) => isShown(deal, filter));
  const openDeal = (id: string, title: string) => navigation.navigate('CrmDeal', { id, title });
  const reload = () => Promise.all([board.reload(), forecast.reload()]);
  const closeSheet = () => setSheet(null);

  const header = (
    <>
      <PageHead
        title={name}
        note={`${countLabel(figures.open, 'open deal')} · ${money(figures.weightedCents, figures.currency)} weighted`}
      />
      <SideBySide>
        <CrmChip label="Board" on={isBoard} onPress={() => setBoard(true)} />
        <CrmChip label="List" on={!isBoard} onPress={() => setBoard(false)} />
        <CrmChip
          label="Forecast"
          onPress={() => navigation.navigate('CrmForecast', { path: 'forecasts', label: 'Forecast' })}
        />
        <CrmChip label="Filters" on={hasFilters} onPress={() => setFilters(!hasFilters)} />
        <CrmChip label="Import" onPress={() => navigation.navigate('CrmImport', { path: 'import', label: 'Import' })} />
        <CrmChip label="Stages" onPress={() => setSheet('stages')} />
      </SideBySide>
      <AccentButton title="+ New deal" onPress={() => setSheet('deal')} />
      <SearchField
        placeholder="Search deals"
        value={filter.search}
        onChange={(search) => setFilter({ ...filter, search })}
        found={shown.length}
      />
      {hasFilters && <DealFilters board={board.data} filter={filter} onChange={setFilter} />}
      <PipelineFigures figures={figures} forecast={forecast} />
    </>
  );
  return (
    <CrmListScreen
      title={name}
      loaded={{ ...board, error: null, reload }}
      header={header}
      items={isBoard ? [] : shown}
      renderItem={(deal) => <DealCard deal={deal} onOpen={openDeal} />}
      empty={
        isBoard ? (
          <DealBoard
            stages={pipeline.stages}
            deals={shown}
            topic={shown.length < deals.length ? JSON.stringify(filter) : ''}
            onOpen={openDeal}
          />
        ) : (
          <CrmNote text="No deals match." />
        )
      }
    >
      {sheet === 'deal' && <NewDealSheet stages={pipeline.stages} onClose={closeSheet} onCreated={showDeal} />}
      {sheet === 'stages' && <StagesSheet pipeline={pipeline} onClose={closeSheet} onSaved={refresh} />}
    </CrmListScreen>
  );
}
