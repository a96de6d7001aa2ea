/*
 * Shows the log of action runs, for one selected form or for all of them. The log is loaded whole
 * and narrowed on the device, while the selected form is loaded separately to supply the name, the
 * mapping and what it is missing. The two loads fail separately: an error of the form appears as a
 * line within the page.
 */
import { apiClient } from '@/api/client';
import { ifThere } from '@/api/errors';
import { FORMS_ACTION_NOTE } from '@/shared/forms';
import { ErrorLine } from '@/ui/ErrorLine';
import { Heading } from '@/ui/Heading';
import { useLoaded } from '@/ui/loading/useLoaded';
import { QuietButton } from '@/ui/QuietButton';

import { FormsList } from '../FormsList';
import { Muted, SectionTitle } from '../kit';
import { Missing } from '../Missing';
import { TITLES, useSelectedForm, useShowPage } from '../places';
import { LogRow } from './LogRow';
import { Mapping } from './Mapping';

/**
 * Lacks its first letter because the detail below adds "E" at the start of the sentence or "e"
 * after a form's name.
 */
const EVERY_RUN = 'very action run, with the record it created';

/** What the responses have created: those of the selected form, else of all. */
export function FormsLog() {
  const id = useSelectedForm((s) => s.id);
  const showPage = useShowPage();
  const log = useLoaded(['forms', 'actions'], apiClient.formActions, 'The action log could not be loaded.');
  // The id is part of the key, so each form has its own entry. With no selection the result is
  // null and nothing is requested.
  const loadedForm = useLoaded(
    ['forms', 'mapping', id],
    async () => (id ? await apiClient.form(id).catch(ifThere) : null),
    'This form could not be loaded.',
  );
  const form = loadedForm.data;
  // Null means that there is no form to narrow by, while undefined means that it has not loaded.
  // In the second case the rows stay limited to the selected id, so other forms' rows don't flash
  // up.
  const isAboutAll = !id || form === null;
  const rows = log.data?.filter(({ formId }) => isAboutAll || formId === id) ?? [];
  return (
    <FormsList
      page={TITLES.actions}
      crumb={form?.name}
      loaded={log}
      items={rows}
      renderItem={(response) => <LogRow response={response} />}
      empty={<Muted text="No records yet." />}
    >
      <SectionTitle
        title="Action log"
        detail={form ? `${form.name} · e${EVERY_RUN}` : `E${EVERY_RUN}`}
        testID="forms-actions"
      />
      <Muted text={FORMS_ACTION_NOTE} />
      <Muted text="There is no retry from the phone. A failed row stays in this log." />
      {form ? (
        <QuietButton title="Test from the public form" onPress={() => showPage('public')} />
      ) : (
        <Muted text="Open a form from All forms to see its field mapping." />
      )}
      <ErrorLine text={loadedForm.error} />
      {form && <Missing form={form} />}
      {form && form.draft.actions.length > 0 && <Mapping draft={form.draft} />}
      <Heading text="Action log" />
    </FormsList>
  );
}
