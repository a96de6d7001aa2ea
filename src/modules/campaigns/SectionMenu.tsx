import { useNavigation } from '@react-navigation/native';
import Plus from 'lucide-react-native/icons/plus';

import { AccentButton } from '@/ui/AccentButton';
import { SideMenu } from '@/ui/page/SideMenu';

import { AllowanceCard } from './AllowanceCard';
import { useAudiences, useCampaigns, useFlows, useForms, useSettings } from './records';
import type { CampaignsNavigation } from './routes';
import { SECTIONS, type Section } from './sections';

type Props = {
  section: Section;
  /** Whether the screen lies behind the section's own page, so that its entry leads there. */
  isDeeper: boolean;
  onNewCampaign?: () => void;
  onClose: () => void;
};

/** The module's own menu. Its numbers are asked for each time it opens, and missing ones are left out. */
export function SectionMenu({ section, isDeeper, onNewCampaign, onClose }: Props) {
  const navigation = useNavigation<CampaignsNavigation>();
  const [campaigns, audiences, flows, forms] = [useCampaigns(), useAudiences(), useFlows(), useForms()].map(
    ({ data, error }) => (error ? undefined : data?.length),
  );
  const settings = useSettings();
  const allowance = settings.error ? undefined : settings.data?.allowance;
  const flowsAndForms = flows === undefined && forms === undefined ? undefined : (flows ?? 0) + (forms ?? 0);
  const counts: Partial<Record<Section, number>> = { campaigns, audiences, flows: flowsAndForms };

  const openList = () =>
    navigation.navigate('CampaignList', { path: '', label: 'Campaigns', asksFor: 'new' }, { pop: true });
  const entries = (Object.keys(SECTIONS) as Section[]).map((key) => {
    const { label, icon, opens, path } = SECTIONS[key];
    const isCurrent = key === section;
    return {
      label,
      icon,
      isCurrent,
      count: counts[key],
      testID: `campaigns-nav-${key}`,
      onPress: () => {
        if (!isCurrent || isDeeper) navigation.navigate(opens, { path, label }, { pop: true });
      },
    };
  });
  return (
    <SideMenu
      title="Campaigns"
      onClose={onClose}
      groups={[{ entries }]}
      foot={allowance && <AllowanceCard allowance={allowance} />}
    >
      <AccentButton
        title="New campaign"
        icon={Plus}
        onPress={() => {
          onClose();
          (onNewCampaign ?? openList)();
        }}
      />
    </SideMenu>
  );
}
