import Folder from 'lucide-react-native/icons/folder';
import Star from 'lucide-react-native/icons/star';
import Ticket from 'lucide-react-native/icons/ticket';
import { StyleSheet, View } from 'react-native';

import { type Contact, contactDisplayName } from '@/shared/contacts';
import { HUES } from '@/theme/palettes';
import { spacing } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';

import { type matchTickets, sortByName } from '../book';
import { QuietByDesign } from '../QuietByDesign';
import { OrganizeCard } from './OrganizeCard';
import type { OrganizeFacts } from './useOrganizeFacts';

type Props = {
  facts: OrganizeFacts;
  match: ReturnType<typeof matchTickets>['example'];
  onOpen: (contact: Contact) => void;
  onOpenGroups: () => void;
};

/** Suggests what to do next with the address book. Facts that are not known suggest nothing. */
export function GetOrganized({ facts: { starred, groups, book }, match, onOpen, onOpenGroups }: Props) {
  const [first] = sortByName(book);
  const hasHints = starred === 0 || groups === 0 || match !== undefined;
  return (
    <View style={styles.cards}>
      {hasHints && <Kicker text="Get organized" />}
      {starred === 0 && (
        <OrganizeCard
          icon={Star}
          color="#F6B408"
          title="Nobody starred yet"
          body="Star the people you reach most and they stay one click away."
          link={first && `Open ${contactDisplayName(first)}`}
          onPress={() => first && onOpen(first)}
        />
      )}
      {groups === 0 && (
        <OrganizeCard
          icon={Folder}
          color={HUES.blue}
          title="No groups yet"
          body="Group people to mail or invite them all at once."
          link="Make a group"
          onPress={onOpenGroups}
        />
      )}
      {match && (
        <OrganizeCard
          icon={Ticket}
          color={HUES.red}
          title="Help Desk knows your contacts"
          body={`When a ticket comes from an address in this book, it is matched to the contact. ${contactDisplayName(match.contact)} is matched to ${match.ticket.key}.`}
          link={`See ${contactDisplayName(match.contact)}'s card`}
          onPress={() => onOpen(match.contact)}
        />
      )}
      <QuietByDesign />
    </View>
  );
}

const styles = StyleSheet.create({ cards: { gap: spacing.md, padding: spacing.lg } });
