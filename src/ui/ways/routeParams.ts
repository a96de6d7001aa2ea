/** The parameters that the drawer passes to the screen of an entry. */
export type MenuRouteParams = {
  /** The entry's path, "" for the module's home. */
  path?: string;
  label?: string;
};

/** The parameters of a screen that shows one record. */
export type ItemRouteParams = {
  id: string;
  /** The title until the record has loaded. */
  title?: string;
};
