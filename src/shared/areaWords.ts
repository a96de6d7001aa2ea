/** What the screens of an area say, where nobody would guess it from the names in its requests. */
export type AreaWords = {
  /**
   * The labels of fields, by their names. Where a form of the area has its own label, the part of the path that names the
   * form comes first: 'comments body'.
   */
  fields?: Record<string, string>;
  /** What people choose, by how it is stored. Where that says something else in one field, the field comes first: 'status open'. */
  choices?: Record<string, string>;
  /** Fields of this area alone that hold a choice, not a text of people's own. */
  choiceFields?: string[];
};
