import type { MenuEntry, ModuleMenu } from '@/ui/page/moduleMenu';

import { useProductivityMenu } from './menu.store';
import type { ProductivityRoutes } from './routes';

type Screen = keyof ProductivityRoutes;

/** A list with its sections, such as "docs/shared". An open file belongs to the list's first section. */
const files = (home: string, list: Screen, editor: Screen): MenuEntry<ProductivityRoutes> => ({
  opens: list,
  leadsTo: [editor],
  isMarked: ({ isOn, params }, path) => (isOn(list) ? (params.path ?? home) === path : isOn(editor) && path === home),
});

const everywhere: MenuEntry<ProductivityRoutes> = {
  opens: 'ProductivityBrowse',
  isMarked: ({ isOn, params }, path) => isOn('ProductivityBrowse') && params.path === path,
};

/** The sections that are not built, which people can leave out. */
const UNBUILT = /^photos(\/|$)/;

export const productivityMenu: ModuleMenu<ProductivityRoutes> = {
  entries: {
    '': { opens: 'ProductivityHome', bare: true },
    shared: everywhere,
    starred: everywhere,
    trash: everywhere,
    photos: { opens: 'PhotosNotes' },
    docs: files('docs', 'DocsList', 'DocEditor'),
    sheets: files('sheets', 'SheetsList', 'SheetEditor'),
    slides: files('slides', 'SlidesList', 'SlideEditor'),
  },
  choice: {
    subscribe: useProductivityMenu.subscribe,
    get: () => (useProductivityMenu.getState().hideUnbuilt ? 'only built' : ''),
  },
  isHidden: (choice, path) => choice === 'only built' && UNBUILT.test(path),
};
