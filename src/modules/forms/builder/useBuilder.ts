import { apiClient } from '@/api/client';
import { getApiErrorMessage, ifThere } from '@/api/errors';
import { changesFrom } from '@/api/goesOnFrom';
import { dropKept, useKeptForm } from '@/ui/forms/useKeptForm';
import { useAction } from '@/ui/loading/useAction';

import { selectForm, useShowPage } from '../places';
import type { Opened } from '../SelectedForm';
import { saveForm } from '../saveForm';
import { asKept, contentOf, refusalOf, requestOf } from './content';

const FAILED = {
  save: 'The form was not saved.',
  publish: 'The form was not published.',
  close: 'The form was not closed.',
  remove: 'The form was not deleted.',
};
type Step = keyof typeof FAILED;

const told = (step: Step) => (failure: unknown) => {
  throw new Error(getApiErrorMessage(failure, FAILED[step]), { cause: failure });
};

/** A form while it is being built, and what can be done with it. One step runs at a time. */
export function useBuilder({ form, show }: Pick<Opened, 'form' | 'show'>) {
  const { id } = form;
  const showPage = useShowPage();
  const content = useKeptForm(`forms/builder/${id}`, contentOf(form));

  /**
   * Saves the form, and gives the name and the draft that stand on the screen. Where a colleague has saved something,
   * too, the form holds more.
   */
  const save = async () => {
    let { name, draft } = form;
    await content.save(async (values) => {
      const refusal = refusalOf(values);
      if (refusal) throw new Error(refusal);
      const request = changesFrom(values, (typed) => requestOf(form, typed));
      ({ name, draft } = asKept({ name, draft, ...(request as Partial<typeof form>) }));
      show({ form: await saveForm(id, request).catch(told('save')) });
    });
    return { name, draft };
  };
  const steps: Record<Step, () => Promise<unknown>> = {
    save,
    publish: async () => {
      const seen = await save();
      const published = apiClient.publishForm(id, { ...seen, status: form.status }).catch(async (failure) => {
        show({ form: await apiClient.form(id) });
        throw failure;
      });
      show({ form: await published.catch(told('publish')) });
    },
    close: async () => show({ form: await apiClient.closeForm(id).catch(told('close')) }),
    remove: async () => {
      await apiClient.removeForm(form.id, form).catch(ifThere).catch(told('remove'));
      dropKept(id);
      selectForm(null);
      showPage('');
    },
  };
  const work = useAction((step: Step) => steps[step]());
  const doing = (step: Step) => ({ running: work.runningWith?.[0] === step, error: work.error });
  return { content, run: work.run, busy: work.running, doing, error: work.error };
}
