import Clock from 'lucide-react-native/icons/clock';
import GitBranch from 'lucide-react-native/icons/git-branch';
import Mail from 'lucide-react-native/icons/mail';
import Users from 'lucide-react-native/icons/users';
import Webhook from 'lucide-react-native/icons/webhook';

import type { FlowStep } from '@/shared/marketing';
import { useCalPalette } from '@/theme/appearance.store';
import { SideBySide } from '@/ui/SideBySide';

import { StepChip } from './StepChip';
import { stepTexts } from './steps';

const LOOKS = {
  send: { icon: Mail, light: '#9A5B00', dark: '#F6C04A' },
  wait: { icon: Clock, light: '#3B6600', dark: '#A8DB3A' },
  branch: { icon: GitBranch, light: undefined, dark: undefined },
  webhook: { icon: Webhook, light: undefined, dark: undefined },
};

type Props = { starts: string; audienceName?: string; steps: FlowStep[] };

/** What sets a flow off, and all that follows. */
export function FlowChain({ starts, audienceName = 'Any list', steps }: Props) {
  const { dark, link } = useCalPalette();
  const texts = stepTexts(steps);
  return (
    <SideBySide>
      <StepChip icon={Users} color={dark ? '#5CC8F5' : '#035E8C'} title={starts} sub={audienceName} />
      {steps.map(({ type }, index) => (
        <StepChip
          // biome-ignore lint/suspicious/noArrayIndexKey: steps have no names, and may be equal.
          key={`${index} ${type}`}
          icon={LOOKS[type].icon}
          color={LOOKS[type][dark ? 'dark' : 'light'] ?? link}
          title={texts[index]?.title ?? ''}
          sub={texts[index]?.sub ?? ''}
        />
      ))}
    </SideBySide>
  );
}
