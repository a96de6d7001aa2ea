import { StyleSheet, View } from 'react-native';

import { apiClient } from '@/api/client';
import type { MarketingContact } from '@/shared/marketing';
import { spacing } from '@/theme/tokens';
import { useAction } from '@/ui/loading/useAction';
import { TextLink } from '@/ui/TextLink';

import { NO_LIST } from '../records';

export type PersonActionsProps = {
  person: MarketingContact;
  audienceId: string;
  /** The action that the next tap runs. Of the whole audience, one at most is armed. */
  armed: string;
  onArm: (action: string) => void;
  onChanged: () => unknown;
};

type Action = {
  title: string;
  question: (email: string) => string;
  run: (person: MarketingContact, audienceId: string) => Promise<unknown>;
  danger?: boolean;
};

const UNSUBSCRIBE: Action = {
  title: 'Unsubscribe',
  question: (email) => `Unsubscribe ${email}`,
  run: ({ id }) => apiClient.updateCampaignContact(id, { status: 'unsubscribed' }),
};
const REMOVE: Action = {
  title: 'Remove from this list',
  question: (email) => `Remove ${email} from this list`,
  run: ({ id }, audienceId) => apiClient.removeAudienceMember(audienceId, id),
};
const DELETE: Action = {
  title: 'Delete from Campaigns',
  question: (email) => `Delete ${email} from Campaigns`,
  run: (person) => apiClient.deleteCampaignContact(person.id, person),
  danger: true,
};

/** What can be done with a person. The first tap asks, the second one acts. */
export function PersonActions({ person, audienceId, armed, onArm, onChanged }: PersonActionsProps) {
  const act = useAction(
    async ({ run }: Action) => {
      await run(person, audienceId);
      await onChanged();
    },
    undefined,
    { alert: 'Could not update' },
  );
  const actions = [
    ...(person.status === 'unsubscribed' ? [] : [UNSUBSCRIBE]),
    ...(audienceId === NO_LIST ? [] : [REMOVE]),
    DELETE,
  ];
  return (
    <View style={styles.links}>
      {actions.map((action) => {
        const key = `${audienceId} ${person.id} ${action.title}`;
        const isArmed = armed === key;
        const press = () => {
          onArm(isArmed ? '' : key);
          if (isArmed) act.run(action);
        };
        return (
          <TextLink
            key={key}
            title={isArmed ? action.question(person.email) : action.title}
            danger={isArmed || action.danger}
            onPress={press}
          />
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  links: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 20, rowGap: spacing.sm },
});
