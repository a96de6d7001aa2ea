import { useState } from 'react';
import { Text, View } from 'react-native';

import type { PortalOverview } from '@/shared/portal';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';

import { CardTitle, PortalButton, PortalCard, PortalNote, PortalScreen } from '../kit';
import { usePortalOverview } from '../usePortal';
import { NewPortalSheet, useNewPortal } from './NewPortalSheet';
import { SiteCard } from './SiteCard';

export function HubsScreen() {
  const loaded = usePortalOverview();
  const { overview, portalId, setPortalId, reload } = loaded;
  const [isCreating, setCreating] = useState(false);
  const form = useNewPortal();

  const showCreated = (id: string) => {
    setCreating(false);
    setPortalId(id);
    return reload();
  };

  return (
    <PortalScreen page="Portals" loaded={loaded}>
      {overview && <Figures {...overview} />}
      <PortalButton title="New portal" onPress={() => setCreating(true)} />
      <PortalNote text="Counts are page views, not people. Ask matches published page text. It is not a language model." />
      {overview?.portals.map((site) => (
        <SiteCard key={site.id} site={site} selected={site.id === portalId} onSelect={() => setPortalId(site.id)} />
      ))}
      {overview?.attention && overview.attention.length > 0 && (
        <PortalCard>
          <CardTitle text="Needs attention" />
          {overview.attention.map(({ id, title, detail }) => (
            <PortalNote key={id} text={`${title}. ${detail}`} />
          ))}
        </PortalCard>
      )}
      {isCreating && <NewPortalSheet form={form} onClose={() => setCreating(false)} onCreated={showCreated} />}
    </PortalScreen>
  );
}

function Figures({ pageViews30d, publishedPages, asksResolved, asksTotal, searchesMissed }: PortalOverview) {
  const styles = useStyles();
  return (
    <View style={styles.figures}>
      <Stat label="Page views (30 d)" value={pageViews30d} />
      <Stat label="Published pages" value={publishedPages} />
      <Stat label="Asks answered" value={`${asksResolved}/${asksTotal}`} />
      <Stat label="Searches with 0 hits" value={searchesMissed} />
    </View>
  );
}

function Stat({ label, value }: { label: string; value: string | number }) {
  const styles = useStyles();
  return (
    <View style={styles.stat}>
      <Text style={styles.label}>{label}</Text>
      <Text style={styles.value}>{value}</Text>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  figures: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  stat: {
    flexBasis: '40%',
    flexGrow: 1,
    gap: spacing.xs,
    padding: spacing.md,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: c.line,
    backgroundColor: c.card,
  },
  label: { ...typography.caption, color: c.muted },
  value: { ...typography.heading, color: c.text },
}));
