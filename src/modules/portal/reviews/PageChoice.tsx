import { useState } from 'react';
import { View } from 'react-native';

import { holds } from '@/shared/basics/holds';
import type { PortalDocPage } from '@/shared/portal';
import { SearchField } from '@/ui/forms/SearchField';
import { LongList } from '@/ui/lists/LongList';

import { ChoiceWord } from '../ChoiceWord';
import { PortalNote } from '../kit';

type Props = { pages: PortalDocPage[]; picked: string[]; onToggle: (id: string) => void };

/** How many pages show without a search. More scroll by themselves, so that the button below them stays near. */
const AT_ONCE = 30;
/** The height of the list. The last row shows in part, so that people scroll. */
const HEIGHT = 242;

/** The pages that a branch covers. */
export function PageChoice({ pages, picked, onToggle }: Props) {
  const [search, setSearch] = useState('');
  const found = pages.filter(({ title, path }) => holds(`${title} ${path}`, search));
  const choice = ({ id, title }: PortalDocPage) => {
    const isPicked = picked.includes(id);
    return (
      <ChoiceWord
        key={id}
        role="checkbox"
        label={title}
        text={isPicked ? `✓ ${title}` : title}
        chosen={isPicked}
        onPress={() => onToggle(id)}
      />
    );
  };
  if (pages.length <= AT_ONCE) return <View>{pages.map(choice)}</View>;
  return (
    <>
      <SearchField placeholder="Search pages" value={search} onChange={setSearch} found={found.length} />
      <View style={{ height: HEIGHT }}>
        <LongList
          items={found}
          topic={search.trim()}
          renderItem={choice}
          empty={<PortalNote text="No page matches that search." />}
        />
      </View>
    </>
  );
}
