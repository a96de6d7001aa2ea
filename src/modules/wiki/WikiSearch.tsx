import { useState } from 'react';
import { Text } from 'react-native';

import { apiClient } from '@/api/client';
import type { WikiSearchResult } from '@/shared/wiki';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { ErrorLine } from '@/ui/ErrorLine';
import { LabeledField } from '@/ui/forms/LabeledField';
import { sayFound } from '@/ui/lists/sayFound';
import { together, useAction } from '@/ui/loading/useAction';
import { QuietButton } from '@/ui/QuietButton';
import { Tappable } from '@/ui/Tappable';

import { Paragraph } from './kit';

type Props = {
  /** The space in which a draft begins for what nobody has written down yet. */
  spaceId?: string;
  onOpen: (id: string, title: string) => void;
};

/** Finds pages by their words, and offers to begin one that is missing. */
export function WikiSearch({ spaceId, onOpen }: Props) {
  const styles = useStyles();
  const [text, setText] = useState('');
  const [{ hits, total }, setFound] = useState<WikiSearchResult>({ hits: [], total: 0 });
  const [missing, setMissing] = useState('');
  const q = text.trim();

  const search = useAction(async () => {
    const found = await apiClient.wikiSearch(q);
    setFound(found);
    setMissing(found.hits.length > 0 ? '' : q);
    sayFound(found.total);
  }, 'Search failed.');
  const begin = useAction(async () => {
    const page = await apiClient.wikiDraft({ spaceId: spaceId ?? '', title: missing });
    onOpen(page.id, page.title);
  }, 'The draft was not created.');

  return (
    <>
      <LabeledField
        label="Search Wiki"
        testID="wiki-search"
        maxLength={200}
        returnKeyType="search"
        value={text}
        onChangeText={setText}
        onSubmitEditing={() => q && search.run()}
      />
      <AccentButton title="Search" disabled={!q} loading={search.running} onPress={search.run} />
      <ErrorLine text={together(search, begin).error} />
      {missing !== '' && <Paragraph>No page has “{missing}”.</Paragraph>}
      {missing !== '' && spaceId && (
        <QuietButton title="Create a draft for this search" loading={begin.running} onPress={begin.run} />
      )}
      {hits.map(({ id, title }) => (
        <Tappable key={id} label={title} onPress={() => onOpen(id, title)} style={styles.hit}>
          <Text style={styles.title}>{title}</Text>
        </Tappable>
      ))}
      {total > hits.length && <Paragraph>{`These are the best ${hits.length} of ${total} pages.`}</Paragraph>}
    </>
  );
}

const useStyles = paletteStyles((c) => ({
  hit: { justifyContent: 'center', minHeight: 44 },
  title: { ...typography.name, color: c.link },
}));
