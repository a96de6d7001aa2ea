import { MarkCard } from '@/ui/MarkCard';

import { KINDS, type SuiteFileKind } from '../kinds';
import { KindMark } from '../SuiteFileRow';

type Props = { kind: SuiteFileKind; body: string; onPress: () => void };

export function CreateCard({ kind, body, onPress }: Props) {
  const title = `New ${KINDS[kind].noun}`;
  return (
    <MarkCard
      mark={<KindMark kind={kind} size={46} />}
      label={`${title}. ${body}`}
      title={title}
      detail={body}
      testID={`prod-new-${kind}`}
      onPress={onPress}
    />
  );
}
