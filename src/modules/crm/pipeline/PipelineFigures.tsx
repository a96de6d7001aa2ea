import type { ForecastSummary } from '@/shared/crm';
import { useCalPalette } from '@/theme/appearance.store';
import type { LoadState } from '@/ui/loading/useLoaded';

import { CrmKpi, KpiRow } from '../CrmKpi';
import { useSuccess } from '../kit';
import { money } from '../money';
import type { figuresOf } from './figures';

type Props = {
  figures: ReturnType<typeof figuresOf>;
  /** The forecast of the present month, for its quota. */
  forecast: LoadState & { data?: ForecastSummary };
};

function quotaHint({ data, error, loading }: Props['forecast'], currency: string) {
  if (loading) return ' ';
  if (error) return 'Quota unavailable';
  return data?.quotaCents ? `quota ${money(data.quotaCents, data.currency || currency)}` : 'No quota this month';
}

/** How the pipeline stands, whatever is searched for. */
export function PipelineFigures({ figures, forecast }: Props) {
  const { tones } = useCalPalette();
  const success = useSuccess();
  const { currency, addedCents, winRate, won, decided, stalled, stalledMoney } = figures;
  const added = addedCents > 0 ? `+${money(addedCents, currency)} added this week` : 'Nothing new this week';
  return (
    <KpiRow>
      <CrmKpi
        label="Open pipeline"
        value={money(figures.openCents, currency)}
        hint={added + (figures.hasOtherCurrencies ? ' · other currencies omitted' : '')}
        hintColor={addedCents > 0 ? success : undefined}
      />
      <CrmKpi label="Weighted" value={money(figures.weightedCents, currency)} hint={quotaHint(forecast, currency)} />
      <CrmKpi
        label="Win rate (90 days)"
        value={winRate === null ? '—' : `${winRate}%`}
        hint={winRate === null ? 'No won or lost deals updated' : `${won} won of ${decided} updated`}
      />
      <CrmKpi
        label="Stalled > 7 days"
        value={`${stalled}`}
        hint={
          stalled > 0
            ? `${money(stalledMoney.cents, stalledMoney.currency)} not updated`
            : 'Every open deal was touched'
        }
        hintColor={stalled > 0 ? tones.bad.fg : undefined}
      />
    </KpiRow>
  );
}
