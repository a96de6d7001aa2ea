import type { ForecastSummary } from '@/shared/crm';
import { SideBySide } from '@/ui/SideBySide';

import { CrmKpi, KpiRow } from '../CrmKpi';
import { CrmChip, CrmNote } from '../kit';
import { money } from '../money';
import { monthLabel } from '../months';
import { QuotaCard } from './QuotaCard';
import { RepTable } from './RepTable';
import { progressOf } from './reps';

type Props = {
  month: string;
  forecast: ForecastSummary;
  onSaved: (forecast: ForecastSummary) => void;
  /** Whose deals are listed below. Without a name, everybody's. */
  owner: string | null;
  onOwner: (name: string | null) => void;
};

/** How a month stands. */
export function MonthFigures({ month, forecast, onSaved, owner, onOwner }: Props) {
  const { quotaCents = 0, closedCents, commitCents, bestCaseCents, pipelineCents, currency, deals } = forecast;
  const omitted = forecast.hasOtherCurrencies ? ' · other currencies omitted' : '';
  const owners = [...new Set(deals.map(({ ownerName }) => ownerName).filter(Boolean))];
  const inMoney = (cents: number) => money(cents, currency);
  return (
    <>
      <KpiRow>
        <CrmKpi
          label="Closed won"
          value={inMoney(closedCents)}
          hint={quotaCents > 0 ? `${progressOf(forecast)}% of ${inMoney(quotaCents)} quota` : 'No quota yet'}
        />
        <CrmKpi label="Commit" value={inMoney(commitCents)} hint="90% or better" />
        <CrmKpi label="Best case" value={inMoney(bestCaseCents)} hint="70% or better" />
        <CrmKpi label="Pipeline" value={inMoney(pipelineCents)} hint={`Open deals this month${omitted}`} />
      </KpiRow>
      <QuotaCard month={month} forecast={forecast} onSaved={onSaved} />
      <RepTable deals={deals} currency={currency} />
      {owners.length > 1 && (
        <SideBySide label="Owner">
          <CrmChip label="Team" on={owner === null} onPress={() => onOwner(null)} />
          {owners.map((name) => (
            <CrmChip key={name} label={name} on={owner === name} onPress={() => onOwner(name)} />
          ))}
        </SideBySide>
      )}
      {deals.length === 0 && (
        <CrmNote
          text={
            omitted
              ? `No deals in ${currency} close in ${monthLabel(month)}${omitted}.`
              : `No deals close in ${monthLabel(month)}. Put an expected close on a deal to see it here.`
          }
        />
      )}
    </>
  );
}
