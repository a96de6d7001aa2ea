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

const ICONS = { send: Mail, wait: Clock, branch: GitBranch, webhook: Webhook };

type Props = { starts: string; audienceName: string; steps: FlowStep[] };

/** What sets a flow off, and all that follows. */
export function FlowChain({ starts, audienceName, steps }: Props) {
  const { dark, link, newFg, tones } = useCalPalette();
  const colors: Partial<Record<FlowStep['type'], string>> = {
    send: dark ? tones.note.fg : link,
    wait: tones.open.fg,
  };
  const texts = stepTexts(steps);
  return (
    <SideBySide>
      <StepChip icon={Users} color={newFg} title={starts} sub={audienceName} />
      {steps.map(({ type }, index) => (
        <StepChip
          // biome-ignore lint/suspicious/noArrayIndexKey: steps have no names, and may be equal.
          key={`${index} ${type}`}
          icon={ICONS[type]}
          color={colors[type] ?? link}
          title={texts[index]?.title ?? ''}
          sub={texts[index]?.sub ?? ''}
        />
      ))}
    </SideBySide>
  );
}
