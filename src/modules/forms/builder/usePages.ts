import { useState } from 'react';

import type { FormField, FormFieldType, FormPage } from '@/shared/forms';

import { changeIn, newField, newPage, without } from '../draft';
import type { Content } from './content';

type Pages = { values: Content; change: (change: (content: Content) => Partial<Content>) => void };

/** The page that is being worked on, and the question whose editor is open. */
export function usePages({ values: { pages }, change }: Pages) {
  const [pageId, setPageId] = useState('');
  const [fieldId, setFieldId] = useState('');
  const page = pages.find(({ id }) => id === pageId) ?? pages[0];
  const id = page?.id ?? '';

  const open = (next: string) => {
    setPageId(next);
    setFieldId('');
  };
  const changePage = (changes: (page: FormPage) => Partial<FormPage>) =>
    change((content) => ({
      pages: content.pages.map((one) => (one.id === id ? { ...one, ...changes(one) } : one)),
    }));

  return {
    page,
    number: page ? pages.indexOf(page) + 1 : 1,
    field: page?.fields.find((field) => field.id === fieldId),
    open,
    editField: setFieldId,
    rename: (title: string) => changePage(() => ({ title })),
    addPage: () => {
      const added = newPage(pages);
      change((content) => ({ pages: [...content.pages, added] }));
      open(added.id);
    },
    removePage: () => {
      change((content) => ({ pages: without(content.pages, id) }));
      open('');
    },
    addField: (type: FormFieldType) => {
      const added = newField(type);
      changePage(({ fields }) => ({ fields: [...fields, added] }));
      setFieldId(added.id);
    },
    changeField: (changes: Partial<FormField>) =>
      changePage(({ fields }) => ({ fields: changeIn(fields, fieldId, changes) })),
    removeField: () => {
      changePage(({ fields }) => ({ fields: without(fields, fieldId) }));
      setFieldId('');
    },
  };
}

export type PagesInWork = ReturnType<typeof usePages>;
