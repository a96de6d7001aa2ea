import Clock from 'lucide-react-native/icons/clock';
import LayoutTemplate from 'lucide-react-native/icons/layout-template';
import Workflow from 'lucide-react-native/icons/workflow';

import { apiClient } from '@/api/client';

/** The screens on rules, each with the list that it shows and the menu counts. */
export const SECTIONS = {
  flows: {
    label: 'Flows',
    icon: Workflow,
    screen: 'AutomationList',
    path: 'automation',
    key: ['work', 'rules'],
    list: () => apiClient.listAutomationRules(),
  },
  runs: {
    label: 'Runs',
    icon: Clock,
    screen: 'AutomationRuns',
    path: 'automation/runs',
    key: ['work', 'runs'],
    list: () => apiClient.listAutomationRuns(),
  },
  templates: {
    label: 'Templates',
    icon: LayoutTemplate,
    screen: 'AutomationTemplates',
    path: 'automation/templates',
    key: ['work', 'templates'],
    list: () => apiClient.listAutomationTemplates(),
  },
} as const;

export type Section = keyof typeof SECTIONS;
