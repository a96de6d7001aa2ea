/*
 * Loads the overview, the forms and the templates in one go and lays out the home page around
 * them. The page holds the chosen filter, whether the new-form panel is open, and the chosen
 * template, and hands them down to children that report changes back. The name being typed lives
 * in the creation hook, which is called here and passed to the panel.
 */
import { useState } from 'react';

import { apiClient } from '@/api/client';
import { countLabel } from '@/shared/basics/countLabel';
import type { FormsOverview } from '@/shared/forms';
import { AccentButton } from '@/ui/AccentButton';
import { useLoaded } from '@/ui/loading/useLoaded';
import { SideBySide } from '@/ui/SideBySide';

import { FormsChip, FormsChrome, SectionTitle } from '../kit';
import { TITLES } from '../places';
import { Figures } from './Figures';
import { FILTERS, type Filter, FormsCard } from './FormsCard';
import { NewForm } from './NewForm';
import { useCreateForm } from './useCreateForm';

async function load() {
  // The three requests run side by side, and one failure fails the whole load, so the page never
  // gets a partial result.
  const [overview, forms, templates] = await Promise.all([
    apiClient.formsOverview(),
    apiClient.formsItems(),
    apiClient.formTemplates(),
  ]);
  return { overview, forms, templates };
}

const detailOf = ({ forms, submitted7d }: FormsOverview) =>
  `${countLabel(forms, 'form')} · ${countLabel(submitted7d, 'response')} this week`;

export function FormsHome() {
  const loaded = useLoaded(['forms', 'home'], load, 'Forms could not be loaded.');
  const creation = useCreateForm('');
  const [filter, setFilter] = useState<Filter>('all');
  // Read on the first render only: a name that was kept from before opens the panel again, and
  // later typing does not affect it.
  const [isNew, setNew] = useState(creation.name !== '');
  const [templateId, setTemplateId] = useState('blank');
  // Before the first load the lists default to empty while overview stays undefined. The card
  // below therefore waits for overview, or it would claim that there are no forms yet.
  const { overview, forms = [], templates = [] } = loaded.data ?? {};
  return (
    <FormsChrome page={TITLES['']} loaded={loaded}>
      <SectionTitle title="All forms" detail={overview ? detailOf(overview) : 'Loading forms…'} />
      <SideBySide>
        {FILTERS.map(([key, label]) => (
          <FormsChip key={key} label={label} selected={key === filter} onPress={() => setFilter(key)} />
        ))}
        <AccentButton compact title="+ New form" testID="forms-new" onPress={() => setNew(!isNew)} />
      </SideBySide>
      {isNew && <NewForm {...{ templates, templateId, creation }} onChoose={setTemplateId} />}
      <Figures overview={overview} />
      {overview && <FormsCard forms={forms} filter={filter} />}
    </FormsChrome>
  );
}
