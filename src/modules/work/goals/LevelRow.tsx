import { countLabel } from '@/shared/basics/countLabel';
import type { Objective, ObjectiveLevel } from '@/shared/goals';
import { MarkCard } from '@/ui/MarkCard';

import { LEVELS } from './levels';
import { ProgressRing } from './ProgressRing';
import { average } from './progress';

type Props = { level: ObjectiveLevel; goals: Objective[]; isChosen: boolean; onPress: () => void };

export function LevelRow({ level, goals, isChosen, onPress }: Props) {
  const { row, accent } = LEVELS[level];
  return (
    <MarkCard
      mark={<ProgressRing progress={average(goals)} size={46} stroke={6} color={accent} />}
      title={row}
      detail={countLabel(goals.length, 'goal')}
      isChosen={isChosen}
      onPress={onPress}
    />
  );
}
