const ENTITIES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };

/** A text that shows in HTML as it was typed. */
export const escapeHtml = (text: string) => text.replace(/[&<>"]/g, (character) => ENTITIES[character] ?? '');

/** The same for the value of an attribute, in either kind of quotes. */
export const escapeAttribute = (text: string) => escapeHtml(text).replace(/'/g, '&#39;');
