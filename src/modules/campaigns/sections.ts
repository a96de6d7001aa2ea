import Megaphone from 'lucide-react-native/icons/megaphone';
import Settings from 'lucide-react-native/icons/settings';
import Users from 'lucide-react-native/icons/users';
import Workflow from 'lucide-react-native/icons/workflow';

/** The four parts of the module, in the order of its menu. */
export const SECTIONS = {
  campaigns: { label: 'Campaigns', subtitle: 'Campaigns', icon: Megaphone, opens: 'CampaignList', path: '' },
  audiences: { label: 'Audiences', subtitle: 'Audiences', icon: Users, opens: 'AudienceList', path: 'audiences' },
  flows: {
    label: 'Flows and forms',
    subtitle: 'Flows and forms',
    icon: Workflow,
    opens: 'AutomationList',
    path: 'automations',
  },
  settings: {
    label: 'Settings',
    subtitle: 'Campaign settings',
    icon: Settings,
    opens: 'CampaignSettings',
    path: 'settings',
  },
} as const;

export type Section = keyof typeof SECTIONS;
