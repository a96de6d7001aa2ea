import { useRoute } from '@react-navigation/native';
import { useState } from 'react';

import { capitalized } from '@/shared/basics/capitals';
import { Page } from '@/ui/page/Page';
import type { MenuRouteParams } from '@/ui/ways/routeParams';

import { docsSectionFromPath, docsSectionTitle } from '../docText';
import { RefreshFiles } from '../RefreshFiles';
import { APPS, type App } from './apps';
import { FilesList } from './FilesList';
import { NewFileButton } from './NewFileButton';
import { NewFileSheet, useNewTitle } from './NewFileSheet';
import { TemplatesList } from './TemplatesList';

/** The list of spreadsheets or presentations: one section of it, or the templates. */
export function FilesListScreen({ app }: { app: App }) {
  const { path = '', label } = (useRoute().params ?? {}) as MenuRouteParams;
  const section = docsSectionFromPath(path.replace(`${app.toLowerCase()}/`, ''));
  const { noun } = APPS[app];
  const heading = section === '' ? `${capitalized(noun)}s` : docsSectionTitle(section);
  const search = useState('');
  const form = useNewTitle(noun);
  const [isCreating, setCreating] = useState(false);
  const create = () => setCreating(true);
  const canCreate = section !== 'templates' && section !== 'trash';
  return (
    <Page
      fills
      module={app}
      title={label || heading}
      lead="menu"
      menuLabel={`${app} menu`}
      right={
        <>
          <RefreshFiles />
          {canCreate && <NewFileButton label={`New ${noun}`} onPress={create} />}
        </>
      }
    >
      {section === 'templates' ? (
        <TemplatesList app={app} />
      ) : (
        <FilesList key={section} app={app} section={section} search={search} onCreate={create} />
      )}
      {isCreating && <NewFileSheet app={app} form={form} onClose={() => setCreating(false)} />}
    </Page>
  );
}
