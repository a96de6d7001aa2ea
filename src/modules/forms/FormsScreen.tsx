import type { ComponentType } from 'react';

import { FormsBuilder } from './builder/FormsBuilder';
import { FormsHome } from './home/FormsHome';
import { FormsTemplates } from './home/FormsTemplates';
import { FormsChrome } from './kit';
import { FormsLog } from './log/FormsLog';
import { FormsLogic } from './logic/FormsLogic';
import { type FormsPath, TITLES, useBackToPage } from './places';
import { FormsPublic } from './preview/FormsPublic';
import { FormsResponses } from './responses/FormsResponses';
import type { FormsScreenProps } from './routes';
import { FormsThemes } from './themes/FormsThemes';

const PAGES: Record<FormsPath, ComponentType> = {
  '': FormsHome,
  builder: FormsBuilder,
  responses: FormsResponses,
  logic: FormsLogic,
  templates: FormsTemplates,
  themes: FormsThemes,
  public: FormsPublic,
  actions: FormsLog,
};

/** The one screen of the module. Its pages take turns, and most are about the form that was selected last. */
export function FormsScreen({ route }: FormsScreenProps) {
  const path = route.params?.path ?? '';
  useBackToPage();
  if (!Object.hasOwn(PAGES, path)) return <FormsChrome page={TITLES['']} />;
  const FormsPage = PAGES[path as FormsPath];
  return <FormsPage />;
}
