import { useState } from 'react';

import { sayAloud } from '@/platform/aloud/sayAloud';
import { changeIn, without } from '@/shared/basics/lists';
import type { FormField, FormFieldType, FormPage } from '@/shared/forms';

import { newField, newPage } from '../draft';
import type { Content } from './content';

type Pages = { values: Content; change: (change: (content: Content) => Partial<Content>) => void };

/** The page that is being worked on, and the question whose editor is open. */
export function usePages({ values, change }: Pages) {
  const pages = values.pages;
  const [pageId, setPageId] = useState('');
  const [fieldId, setFieldId] = useState('');
  const page = pages.find(({ id }) => id === pageId) ?? pages[0];
  const id = page?.id ?? '';

  const open = (next: string) => {
    setPageId(next);
    setFieldId('');
  };
  const changePages = (changed: (pages: FormPage[]) => FormPage[]) =>
    change((content) => ({ pages: changed(content.pages) }));
  const changePage = (changes: (page: FormPage) => Partial<FormPage>) =>
    changePages((now) => changeIn(now, id, changes));

  return {
    pages,
    page,
    number: page ? pages.indexOf(page) + 1 : 1,
    field: page?.fields.find((field) => field.id === fieldId),
    open,
    editField: setFieldId,
    rename: (title: string) => changePage(() => ({ title })),
    addPage: () => {
      const added = newPage(pages);
      changePages((now) => [...now, added]);
      open(added.id);
      sayAloud(`Page ${pages.length + 1}`);
    },
    removePage: () => {
      changePages((now) => without(now, id));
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
