/** A page names others as "[[title]]". Where nobody can follow them, as in an answer, their titles stand alone. */
export const withoutBrackets = (text: string) => text.replace(/\[\[([^[\]\n]{1,200})\]\]/g, '$1');
