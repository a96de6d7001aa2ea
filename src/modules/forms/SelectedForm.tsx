import type { ReactNode } from 'react';

import { ifThere } from '@/api/errors';
import type { FormRecord } from '@/shared/forms';
import { dropKept } from '@/ui/forms/useKeptForm';
import { type LoadState, useLoaded } from '@/ui/loading/useLoaded';

import { FormPicker } from './FormPicker';
import { FormsChrome } from './kit';
import { type FormsPath, TITLES, useSelectedForm } from './places';

/** What a page has to load, the form first of all. */
type About = { form: FormRecord };

/** What a page gets: what was loaded, the way to put an answer of the server in its place, and the page's frame. */
export type Opened<Known extends About = About> = Known & {
  show: (news: Partial<Known>) => void;
  frame: { page: string; crumb?: string; loaded: LoadState };
};

type Props<Known extends About> = {
  path: FormsPath;
  load: (id: string) => Promise<Known>;
  /** What people read while the page loads. */
  waiting?: string;
  /** What people read when loading fails. */
  fallback?: string;
  children: (opened: Opened<Known>) => ReactNode;
};

/** A page about the selected form. Without one, or when a colleague has deleted it, it offers the others. */
export function SelectedForm<Known extends About>(props: Props<Known>) {
  const id = useSelectedForm((s) => s.id);
  return id ? <OpenForm key={id} id={id} {...props} /> : <FormPicker page={TITLES[props.path]} />;
}

function OpenForm<Known extends About>(props: Props<Known> & { id: string }) {
  const { id, path, load, waiting = 'Loading form…', fallback, children } = props;
  const page = TITLES[path];
  const loaded = useLoaded<Known | null>(
    ['forms', path, id],
    async () => {
      const known = await load(id).catch(ifThere);
      if (!known) dropKept(id); // What was typed for a deleted form can't be saved any more.
      return known;
    },
    fallback ?? 'This form could not be loaded.',
  );
  const known = loaded.data;
  if (known === null) return <FormPicker page={page} />;
  const frame = { page, crumb: known?.form.name, loaded };
  if (!known) return <FormsChrome {...frame} waiting={waiting} />;
  const show = (news: Partial<Known>) => loaded.show((before) => before && { ...before, ...news });
  return children({ ...known, show, frame });
}
