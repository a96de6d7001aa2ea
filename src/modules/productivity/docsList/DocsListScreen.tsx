/*
 * Turns the path of the route into a section and shows either the templates or the documents of
 * that section under its title.
 */
import { useRoute } from '@react-navigation/native';
import { useState } from 'react';

import { Page } from '@/ui/page/Page';
import type { MenuRouteParams } from '@/ui/ways/routeParams';

import { docsSectionFromPath, docsSectionTitle } from '../docText';
import { RefreshFiles } from '../RefreshFiles';
import type { Layout } from './DocumentsHead';
import { DocumentsList } from './DocumentsList';
import { TemplatesList } from './TemplatesList';

/** A person's documents, by section, and the templates for new ones. */
export default function DocsListScreen() {
  const params = useRoute().params as MenuRouteParams | undefined;
  const section = docsSectionFromPath(params?.path);
  // Kept here and not in the list: the `key` builds a new list for each section, and the chosen
  // layout would be lost with the old one.
  const layout = useState<Layout>('cards');
  return (
    <Page fills module="Docs" title={docsSectionTitle(section)} lead="menu" right={<RefreshFiles />}>
      {section === 'templates' ? <TemplatesList /> : <DocumentsList key={section} section={section} layout={layout} />}
    </Page>
  );
}
