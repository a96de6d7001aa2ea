import { useState } from 'react';
import { View } from 'react-native';

import { apiClient } from '@/api/client';
import { useAuthStore } from '@/session/auth.store';
import { replaced } from '@/shared/basics/lists';
import type { Document } from '@/shared/docs';
import { spacing } from '@/theme/tokens';
import { DashedBox } from '@/ui/DashedBox';
import { ListFrame } from '@/ui/lists/ListFrame';
import { useLoaded } from '@/ui/loading/useLoaded';
import { useSettled } from '@/ui/loading/useSettled';

import { type FilesSection, SECTION_CRITERIA } from '../docText';
import { DeleteDocument } from './DeleteDocument';
import { DocCard } from './DocCard';
import { DocRow } from './DocRow';
import { DocumentsHead, type Layout } from './DocumentsHead';
import { DriveHint } from './DriveHint';
import { accentFor, emptyMessage } from './labels';

/** Loads the documents, and the templates that stand over the person's own ones. The documents come also without them. */
async function load(section: FilesSection, q: string) {
  const [list, templates] = await Promise.all([
    apiClient.listDocs({ q: q || undefined, ...SECTION_CRITERIA[section], limit: 100 }),
    section === '' ? apiClient.listDocTemplates().catch(() => []) : [],
  ]);
  return { ...list, templates };
}
type Loaded = Awaited<ReturnType<typeof load>>;

type Props = { section: FilesSection; layout: [Layout, (layout: Layout) => void] };

export function DocumentsList({ section, layout: [layout, setLayout] }: Props) {
  const userId = useAuthStore((s) => s.user?.id);
  const [text, setText] = useState('');
  const [submitted, setSubmitted] = useState('');
  const [doomed, setDoomed] = useState<Document | null>(null);
  const typed = text.trim();
  const settled = useSettled(typed);
  const q = submitted === typed ? typed : settled;
  const key = ['productivity', 'docs', section, q] as const;
  const docs = useLoaded(key, () => load(section, q), 'Could not load documents.', { stays: true });
  const { documents = [], total = 0, templates = [] } = docs.data ?? {};

  const change = (make: (documents: Document[]) => Document[]) =>
    docs.show((known?: Loaded) => {
      if (!known) return known;
      const next = make(known.documents);
      return { ...known, documents: next, total: Math.max(0, known.total + next.length - known.documents.length) };
    });
  const replace = (next: Document) => change((known) => replaced(known, next));
  const remove = (id: string) => change((known) => known.filter((doc) => doc.id !== id));

  const Item = layout === 'cards' ? DocCard : DocRow;
  return (
    <>
      <ListFrame
        items={documents}
        total={total}
        loaded={docs}
        topic={q}
        header={
          <DocumentsHead
            section={section}
            documents={documents}
            total={total}
            templates={q ? [] : templates.slice(0, 4)}
            isKnown={docs.data !== undefined}
            search={{ value: text, onChange: setText, onSubmit: () => setSubmitted(typed) }}
            layout={layout}
            onLayout={setLayout}
          />
        }
        empty={<DashedBox inset title={emptyMessage(section, q)} />}
        footer={section === '' ? <DriveHint /> : null}
        renderItem={(doc, index) => (
          <View style={{ paddingHorizontal: spacing.lg }}>
            <Item
              doc={doc}
              userId={userId}
              accent={accentFor(index)}
              first={index === 0}
              last={index === documents.length - 1}
              trash={section === 'trash'}
              onChanged={replace}
              onGone={() => remove(doc.id)}
              onDelete={() => setDoomed(doc)}
            />
          </View>
        )}
      />
      {doomed && <DeleteDocument doc={doomed} onClose={() => setDoomed(null)} onDeleted={() => remove(doomed.id)} />}
    </>
  );
}
