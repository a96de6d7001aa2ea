import { useRef } from 'react';
import { Text, View } from 'react-native';

import { keysGoTo } from '@/platform/keys/keysGoOn';
import type { Deal, PipelineStage } from '@/shared/crm';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Panel } from '@/ui/Panel';
import { Tappable } from '@/ui/Tappable';

import { CrmAvatar, CrmNote } from '../kit';
import { money } from '../money';

type Props = {
  deal: Deal;
  stages: PipelineStage[];
  /** The key of the stage that the form holds. */
  chosen: string;
  busy: boolean;
  onChoose: (key: string) => void;
  onWon: (key: string) => void;
};

/** What a deal is worth, and how far it has come. */
export function StageCard({ deal, stages, chosen, busy, onChoose, onWon }: Props) {
  const styles = useStyles();
  const reached = stages.findIndex(({ key }) => key === chosen);
  const probability = stages[reached]?.probability ?? deal.probability;
  const won = stages.find(({ outcome }) => outcome === 'won');
  const wonStage = useRef<View>(null);
  const markWon = (key: string) => {
    onWon(key);
    keysGoTo(wonStage.current); // The button goes, so the focus moves.
  };
  return (
    <Panel>
      <View style={styles.head}>
        <CrmAvatar name={deal.accountName || deal.title} />
        <View style={styles.texts}>
          <Text style={styles.title}>{deal.title}</Text>
          <Text style={styles.amount}>{money(deal.amountCents, deal.currency)}</Text>
          <CrmNote text={`${deal.expectedClose ? `close ${deal.expectedClose}` : 'No close date'} · ${probability}%`} />
        </View>
      </View>
      <View role="group" aria-label="Stage">
        {stages.map(({ key, label, outcome }, index) => (
          <Tappable
            key={key}
            ref={key === won?.key ? wonStage : undefined}
            label={label}
            aria-selected={key === chosen}
            onPress={() => onChoose(key)}
            style={({ pressed }) => [styles.stage, (key === chosen || pressed) && styles.chosen]}
          >
            {/* A lost deal comes after the won stage, and was never there. */}
            <Text style={styles.mark}>{index < reached && outcome === 'open' ? '✓' : index + 1}</Text>
            <Text style={[styles.label, key === chosen && styles.chosenLabel]}>{label}</Text>
          </Tappable>
        ))}
      </View>
      <CrmNote text="Stage changes save with the deal." />
      {won && deal.outcome !== 'won' && (
        <AccentButton title="Mark won" disabled={busy} onPress={() => markWon(won.key)} />
      )}
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  head: { flexDirection: 'row', gap: spacing.md },
  texts: { flex: 1, gap: 2 },
  title: { ...typography.name, color: c.text },
  amount: { ...typography.heading, color: c.text },
  stage: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 44,
    paddingHorizontal: spacing.md,
    borderRadius: 10,
  },
  chosen: { backgroundColor: c.sel },
  mark: { ...typography.label, width: 18, textAlign: 'center', color: c.muted },
  label: { ...typography.text, flex: 1, color: c.text2 },
  chosenLabel: { fontWeight: '700', color: c.text },
}));
