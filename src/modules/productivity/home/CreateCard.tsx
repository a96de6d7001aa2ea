import { MarkCard } from '@/ui/MarkCard';

import { KINDS, type SuiteFileKind } from '../kinds';
import { KindMark } from '../SuiteFileRow';

type Props = { kind: SuiteFileKind; body: string; onPress: () => void };

export const CreateCard = ({ kind, body, onPress }: Props) => (
  <MarkCard
    mark={<KindMark kind={kind} size={46} />}
    title={`New ${KINDS[kind].noun}`}
    detail={body}
    testID={`prod-new-${kind}`}
    onPress={onPress}
  />
);
