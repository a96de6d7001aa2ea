/** What the drawer passes to the screen that an entry opens. */
export type MenuRouteParams = {
  /** The entry's path, "" for the module's home. */
  path?: string;
  label?: string;
};

/** What opens a screen that shows one record. */
export type ItemRouteParams = {
  id: string;
  /** Stands in the head until the record has loaded. */
  title?: string;
};
