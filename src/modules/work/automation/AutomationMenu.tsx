import { useNavigation } from '@react-navigation/native';
import FolderKanban from 'lucide-react-native/icons/folder-kanban';
import Plus from 'lucide-react-native/icons/plus';
import Target from 'lucide-react-native/icons/target';

import { AccentButton } from '@/ui/AccentButton';
import { queryClient } from '@/ui/loading/queryClient';
import { useLoaded } from '@/ui/loading/useLoaded';
import { SideMenu } from '@/ui/page/SideMenu';

import type { WorkScreenProps } from '../routes';
import { SECTIONS, type Section } from './sections';

/** Goes back to a screen that is open already, as it was left. */
const RETURN = { pop: true };

const sections = Object.keys(SECTIONS) as Section[];

/** The length of a list, or undefined where it is not known. The list is cached for whoever goes on to it. */
async function count(section: Section) {
  const { key, list } = SECTIONS[section];
  const entries = await list().catch(() => undefined);
  if (entries) queryClient.setQueryData(key, entries);
  return entries?.length;
}

type Props = { section: Section; onNewRule: () => void; onClose: () => void };

export function AutomationMenu({ section, onNewRule, onClose }: Props) {
  const navigation = useNavigation<WorkScreenProps<'AutomationList'>['navigation']>();
  const { data: counts = [] } = useLoaded(['work', 'rules', 'counts'], () => Promise.all(sections.map(count)));
  const entries = sections.map((one, index) => {
    const { label, icon, screen, path } = SECTIONS[one];
    const isCurrent = one === section;
    const onPress = () => isCurrent || navigation.navigate(screen, { path, label }, RETURN);
    return { label, icon, count: counts[index], isCurrent, onPress, testID: `automation-nav-${one}` };
  });
  return (
    <SideMenu
      title="Automation"
      onClose={onClose}
      groups={[
        { entries },
        {
          title: 'In Work Management',
          entries: [
            {
              label: 'Projects',
              icon: FolderKanban,
              testID: 'automation-nav-projects',
              onPress: () => navigation.navigate('ProjectsHome', { path: '', label: 'Projects' }, RETURN),
            },
            {
              label: 'Goals',
              icon: Target,
              testID: 'automation-nav-goals',
              onPress: () => navigation.navigate('GoalsList', { path: 'goals', label: 'Goals' }, RETURN),
            },
          ],
        },
      ]}
    >
      <AccentButton
        compact
        icon={Plus}
        title="New rule"
        onPress={() => {
          onClose();
          onNewRule();
        }}
      />
    </SideMenu>
  );
}
