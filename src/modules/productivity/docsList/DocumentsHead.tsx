/*
 * Draws what stands above the documents: title, search, the button for a new document, templates
 * and the choice of layout. Search text and layout belong to the caller and go back through
 * callbacks; only whether the sheet for a new document is open is kept here. Until `isKnown` is
 * true, no count, subtitle or layout choice appears, so that nothing is claimed about a list that
 * has not arrived.
 */
import Plus from 'lucide-react-native/icons/plus';
import { useState } from 'react';
import { View } from 'react-native';

import type { Document } from '@/shared/docs';
import type { FileTemplate } from '@/shared/suiteFiles';
import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Chip } from '@/ui/Chip';
import { SearchField } from '@/ui/forms/SearchField';
import { Kicker } from '@/ui/Kicker';
import { useToday } from '@/ui/loading/useToday';
import { PageTitle } from '@/ui/page/PageTitle';

import { type DocsSection, docsSectionTitle } from '../docText';
import { sectionSubtitle } from './labels';
import { NewDocumentSheet } from './NewDocumentSheet';
import { TemplateStrip } from './TemplateStrip';

/**
 * `as const` keeps the ids as literals, from which `Layout` is derived: a further entry here
 * widens the type and adds a chip.
 */
const LAYOUTS = [
  { id: 'cards', label: 'Cards' },
  { id: 'list', label: 'List' },
] as const;
export type Layout = (typeof LAYOUTS)[number]['id'];

type Props = {
  section: DocsSection;
  documents: Document[];
  total: number;
  templates: FileTemplate[];
  /** Whether the server has said what there is. */
  isKnown: boolean;
  /**
   * Spread into the search field as it is, so these names have to match the field's own props.
   */
  search: { value: string; onChange: (text: string) => void; onSubmit: () => void };
  layout: Layout;
  onLayout: (layout: Layout) => void;
};

/** The head over the documents of a section, which scrolls with them. */
export function DocumentsHead({ section, documents, total, templates, isKnown, search, layout, onLayout }: Props) {
  // The sheet is mounted only while this is true, so each opening starts with fresh state.
  const [isCreating, setCreating] = useState(false);
  const today = useToday();
  const title = docsSectionTitle(section);
  // The trash offers no new document. The section with the empty id is headed "Your documents"
  // above the list, although its page title is "Documents"; the other sections except the trash
  // repeat their title there.
  return (
    <View style={{ gap: spacing.lg, padding: spacing.lg, paddingBottom: spacing.md }}>
      <PageTitle title={title} lede={isKnown ? sectionSubtitle(section, documents, total, today) : ''} />
      <SearchField
        placeholder="Search documents"
        testID="docs-search"
        found={isKnown ? total : undefined}
        {...search}
      />
      {section !== 'trash' && (
        <AccentButton title="New document" icon={Plus} onPress={() => setCreating(true)} testID="docs-new" />
      )}
      {templates.length > 0 && <TemplateStrip templates={templates} />}
      {isKnown && (
        <View style={{ flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.sm }}>
          <View style={{ flexGrow: 1 }}>
            <Kicker text={section === 'trash' ? 'In trash' : section === '' ? 'Your documents' : title} />
          </View>
          {LAYOUTS.map(({ id, label }) => (
            <Chip
              key={id}
              label={label}
              selected={id === layout}
              onPress={() => onLayout(id)}
              testID={`docs-view-${id}`}
            />
          ))}
        </View>
      )}
      {isCreating && <NewDocumentSheet onClose={() => setCreating(false)} />}
    </View>
  );
}
