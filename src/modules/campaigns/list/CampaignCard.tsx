import { useNavigation } from '@react-navigation/native';
import Copy from 'lucide-react-native/icons/copy';
import Pencil from 'lucide-react-native/icons/pencil';
import Trash from 'lucide-react-native/icons/trash-2';
import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import type { Campaign, MarketingAudience } from '@/shared/marketing';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { confirm } from '@/ui/dialogs/dialogs';
import { Heading } from '@/ui/Heading';
import { IconButton } from '@/ui/IconButton';
import { useAction } from '@/ui/loading/useAction';
import { OutlineButton } from '@/ui/OutlineButton';
import { Pill } from '@/ui/Pill';
import { SideBySide } from '@/ui/SideBySide';
import { useWordRoom } from '@/ui/useWordRoom';

import { statusLabel } from '../format';
import type { CampaignsNavigation } from '../routes';

type Props = {
  campaign: Campaign;
  /** The audiences, once they are known. */
  audiences?: MarketingAudience[];
  accent?: string;
  onDeleted: () => unknown;
};

export function CampaignCard({ campaign, audiences, accent, onDeleted }: Props) {
  const styles = useStyles();
  const { danger, link, sel } = useCalPalette();
  const navigation = useNavigation<CampaignsNavigation>();
  const { id, name, subject, status, audienceId, fromLocal } = campaign;
  const audience = audiences?.find((one) => one.id === audienceId);
  const remove = useAction(
    async () => {
      const message = `Delete “${name}”? Pending sends for it are cancelled.`;
      if (!(await confirm({ title: 'Delete campaign', message, action: 'Delete' }))) return;
      await apiClient.deleteCampaign(campaign.id, campaign);
      await onDeleted();
    },
    undefined,
    { alert: 'Could not delete' },
  );
  return (
    <View style={[styles.card, { borderTopColor: accent }]}>
      <View style={styles.head}>
        <Heading text={name} style={[styles.name, useWordRoom(120)]} />
        <Pill text={statusLabel(status)} color={link} background={sel} />
      </View>
      <View>
        <Text style={styles.label}>Subject</Text>
        <Text style={styles.subject}>{subject || 'No subject'}</Text>
      </View>
      <View style={styles.head}>
        <Text style={[styles.audience, !audience && styles.missing]}>
          {audience?.name ?? (audiences && 'No audience yet')}
        </Text>
        <Text style={styles.from}>from {fromLocal || 'news'}@</Text>
      </View>
      <SideBySide>
        <OutlineButton
          title="Open"
          of={name}
          icon={Pencil}
          onPress={() => navigation.navigate('CampaignEdit', { id })}
        />
        <OutlineButton
          title="Copy"
          of={name}
          icon={Copy}
          onPress={() => navigation.navigate('CampaignEdit', { id, duplicate: true })}
        />
        <IconButton
          framed
          icon={Trash}
          color={danger}
          label={`Delete ${name}`}
          disabled={remove.running}
          onPress={remove.run}
        />
      </SideBySide>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  card: {
    gap: spacing.md,
    padding: spacing.lg,
    borderRadius: 16,
    borderWidth: 1,
    borderTopWidth: 3,
    borderColor: c.line,
    backgroundColor: c.card,
  },
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-start',
    justifyContent: 'space-between',
    columnGap: spacing.sm,
  },
  name: { ...typography.heading, color: c.text },
  label: { ...typography.caption, fontWeight: '700', color: c.muted },
  subject: { ...typography.text, lineHeight: 21, color: c.text },
  audience: { ...typography.detail, flexShrink: 1, color: c.text2 },
  missing: { color: c.tones.bad.fg },
  from: { ...typography.caption, flexShrink: 1, color: c.muted },
}));
