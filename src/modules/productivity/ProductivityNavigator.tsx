import { type ComponentType, useEffect } from 'react';

import { createNativeStackNavigator } from '@/platform/standIns/stackNavigator';
import { LaterScreen } from '@/ui/page/LaterScreen';
import { useModuleStack } from '@/ui/ways/useModuleStack';

import { useProductivityMenu } from './menu.store';
import type { ProductivityRoutes } from './routes';

const Stack = createNativeStackNavigator<ProductivityRoutes>();

/** Each screen's code loads when it is first opened. */
const screens: Record<keyof ProductivityRoutes, { title: string; load: () => Promise<{ default: ComponentType }> }> = {
  ProductivityHome: { title: 'Productivity', load: () => import('./home/ProductivityHomeScreen') },
  ProductivityBrowse: { title: 'Productivity', load: () => import('./browse/ProductivityBrowseScreen') },
  PhotosNotes: { title: 'Photos', load: () => import('./photos/PhotosNotesScreen') },
  DocsList: { title: 'Documents', load: () => import('./docsList/DocsListScreen') },
  DocEditor: { title: 'Document', load: () => import('./docEditor/DocEditorScreen') },
  SheetsList: { title: 'Spreadsheets', load: () => import('./filesList/SheetsListScreen') },
  SheetEditor: { title: 'Spreadsheet', load: () => import('./sheets/SheetEditorScreen') },
  SlidesList: { title: 'Presentations', load: () => import('./filesList/SlidesListScreen') },
  SlideEditor: { title: 'Presentation', load: () => import('./slides/SlideEditorScreen') },
};
const names = Object.keys(screens) as (keyof typeof screens)[];

/** A key for each file, so that each opens in an editor of its own and nothing is saved under the id of another one. */
const idOf = ({ params = {} }: { params?: object }) => ('id' in params ? String(params.id) : undefined);

export default function ProductivityNavigator() {
  useEffect(() => void useProductivityMenu.getState().load(), []);
  return (
    <Stack.Navigator {...useModuleStack()}>
      {names.map((name) => {
        const { title, load } = screens[name];
        return (
          <Stack.Screen key={name} name={name} options={{ title }} getId={idOf}>
            {() => <LaterScreen title={title} load={load} props={{}} />}
          </Stack.Screen>
        );
      })}
    </Stack.Navigator>
  );
}
