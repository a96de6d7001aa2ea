import type { ItemRouteParams, MenuRouteParams } from '@/ui/ways/routeParams';

export type ProductivityRoutes = {
  ProductivityHome: undefined;
  ProductivityBrowse: MenuRouteParams;
  PhotosNotes: MenuRouteParams | undefined;
  DocsList: MenuRouteParams | undefined;
  DocEditor: ItemRouteParams;
  SheetsList: MenuRouteParams | undefined;
  SheetEditor: ItemRouteParams;
  SlidesList: MenuRouteParams | undefined;
  SlideEditor: ItemRouteParams;
};
