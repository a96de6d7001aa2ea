import { type ReactNode, useState } from 'react';
import { Text, View } from 'react-native';

import { choiceKeys, choicesKeys } from '@/platform/keys/arrowKeys';
import { findMembers, memberName } from '@/shared/directory';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { CheckMark } from '@/ui/CheckMark';
import { SearchField } from '@/ui/forms/SearchField';
import { ScrollArea } from '@/ui/page/ScrollArea';
import { Tappable } from '@/ui/Tappable';

import { LongList } from './LongList';
import { PersonRow } from './PersonRow';

type Person = { id: string; email: string; fullName?: string; status?: string };

type Props<Member extends Person> = {
  people: Member[];
  onPick: (person: Member) => void;
  /** The ids of the chosen people, or the one id where there can only be one. Without it, no row has a mark. */
  picked?: string | string[];
  /** The word for what a tap does, before the name: "Invite". */
  verb?: string;
  /** Whether the list stands in a form and scrolls within it, in place of filling the page. */
  inForm?: boolean;
  /** Whether fewer people show at once, so that the button for the choice stays in view. */
  low?: boolean;
  disabled?: boolean;
  /** The text when nobody is found. */
  empty?: string;
  /** Gives the second line of a row, where it is not the address. */
  detailOf?: (person: Member) => string;
  renderAvatar?: (person: Member) => ReactNode;
  /** What stands at the end of a row, in place of the mark. */
  renderEnd?: (person: Member) => ReactNode;
  /** Where the search is kept, if it outlives the list. */
  search?: readonly [text: string, onChange: (text: string) => void];
};

/** From how many people on a list within a form has a search. */
const IN_SIGHT = 6;

/** From how many people on a form draws only those in view. */
const AT_ONCE = 30;

/** A picker of people by name or address: one for something, or several. Disabled people can't be chosen anew. */
export function PeopleList<Member extends Person>(props: Props<Member>) {
  const { people, onPick, picked, verb, inForm, disabled } = props;
  const styles = useStyles();
  const own = useState('');
  const [search, setSearch] = props.search ?? own;
  const isOneOf = typeof picked === 'string';
  const isPicked = ({ id }: Member) => picked === id || (Array.isArray(picked) && picked.includes(id));
  const isOffered = (person: Member) => person.status !== 'disabled' || isPicked(person);
  const found = findMembers(people.filter(isOffered), search);
  const stop = found.find(isPicked) ?? found[0];

  const detailOf = props.detailOf ?? (({ email }) => email);

  const row = (person: Member) => (
    <Tappable
      key={person.id}
      label={[verb, memberName(person)].filter(Boolean).join(' ')}
      description={[detailOf(person)]}
      role={picked === undefined ? 'button' : isOneOf ? 'radio' : 'checkbox'}
      aria-checked={picked === undefined ? undefined : isPicked(person)}
      disabled={disabled}
      {...(isOneOf && choiceKeys(person === stop))}
      onPress={() => onPick(person)}
      style={({ pressed }) => pressed && styles.pressed}
    >
      <PersonRow name={memberName(person)} detail={detailOf(person)} avatar={props.renderAvatar?.(person)}>
        {props.renderEnd?.(person) ?? (picked !== undefined && <CheckMark checked={isPicked(person)} />)}
      </PersonRow>
    </Tappable>
  );
  const empty = props.empty ?? (people.length > 0 && search.trim() && 'No one matches that search.');
  const nobody = empty ? <Text style={styles.none}>{empty}</Text> : null;
  const box = {
    style: [styles.box, props.low && styles.low, found.length > AT_ONCE && styles.long],
    ...(isOneOf && ({ role: 'radiogroup', 'aria-label': 'People', ...choicesKeys(1) } as const)),
  };
  const list = (
    <LongList items={found} topic={search} renderItem={row} empty={nobody} endSpace={inForm ? 0 : spacing.xxxl} />
  );

  return (
    <>
      {(!inForm || people.length > IN_SIGHT) && (
        <View style={!inForm && styles.search}>
          <SearchField placeholder="Search people" value={search} onChange={setSearch} found={found.length} />
        </View>
      )}
      {!inForm && list}
      {inForm && found.length > AT_ONCE && <View {...box}>{list}</View>}
      {inForm && found.length <= AT_ONCE && (
        <ScrollArea nestedScrollEnabled {...box}>
          {found.length > 0 ? found.map(row) : nobody}
        </ScrollArea>
      )}
    </>
  );
}

const useStyles = paletteStyles((c) => ({
  search: { paddingHorizontal: spacing.lg, paddingVertical: spacing.md },
  // The last row shows in part, so that people scroll.
  box: { maxHeight: 270, borderRadius: 12, borderWidth: 1, borderColor: c.line2, backgroundColor: c.input },
  low: { maxHeight: 170 },
  long: { height: 270, overflow: 'hidden' },
  none: { ...typography.detail, padding: spacing.lg, color: c.muted },
  pressed: { backgroundColor: c.sel },
}));
