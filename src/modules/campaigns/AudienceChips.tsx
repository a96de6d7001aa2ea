import type { MarketingAudience } from '@/shared/marketing';
import { Chip } from '@/ui/Chip';
import { SideBySide } from '@/ui/SideBySide';

type Props = {
  audiences: MarketingAudience[];
  chosenId: string | null;
  onChoose: (id: string | null) => void;
  /** Whether "none" is offered. */
  withNone?: boolean;
  withSize?: boolean;
};

/** Chooses the list that something is for. */
export const AudienceChips = ({ audiences, chosenId, onChoose, withNone, withSize }: Props) => (
  <SideBySide label="Audience">
    {withNone && <Chip label="None yet" selected={!chosenId} onPress={() => onChoose(null)} />}
    {audiences.map(({ id, name, members }) => (
      <Chip
        key={id}
        label={withSize ? `${name} · ${members}` : name}
        selected={id === chosenId}
        onPress={() => onChoose(id)}
      />
    ))}
  </SideBySide>
);
