import { useNavigation } from '@react-navigation/native';
import Menu from 'lucide-react-native/icons/menu';
import { type ComponentProps, useState } from 'react';

import { IconButton } from '@/ui/IconButton';
import { Page } from '@/ui/page/Page';

import type { WorkScreenProps } from '../routes';
import { AutomationMenu } from './AutomationMenu';
import { SECTIONS, type Section } from './sections';

type Navigation = WorkScreenProps<'AutomationList'>['navigation'];

type Props = Omit<ComponentProps<typeof Page>, 'title' | 'module' | 'lead'> & {
  section: Section;
  /** Begins a new rule on the screen itself. The other screens open the one with the rules. */
  onNewRule?: () => void;
};

/** The frame of the three screens on rules, with a menu of their own. */
export function AutomationShell({ section, onNewRule, ...page }: Props) {
  const navigation = useNavigation<Navigation>();
  const [isOpen, setOpen] = useState(false);
  const lead = (
    <IconButton
      framed
      icon={Menu}
      label="Open Automation menu"
      testID="automation-menu"
      onPress={() => setOpen(true)}
    />
  );
  return (
    <>
      <Page module="Automation" title={SECTIONS[section].label} lead={lead} {...page} />
      {isOpen && (
        <AutomationMenu
          section={section}
          onNewRule={onNewRule ?? (() => navigation.navigate('AutomationList', NEW_RULE, { pop: true }))}
          onClose={() => setOpen(false)}
        />
      )}
    </>
  );
}

/** The parameters with which the screen of rules begins a new one. */
export const NEW_RULE = { path: 'automation', label: 'Flows', asksFor: 'new' } as const;
