import type { Org } from '../core/store';
import { digest } from '../core/tokens';

/** Where a link in a mail leads. Opens and clicks are counted on the way. */
type TrackedLink = { id: string; url: string };
export const trackedLinks = (org: Org) => org.records<TrackedLink>('tracked-link');

/** Leads the web links of a message over this server. Those with tags in them are different for everybody, and stay. */
export function trackLinks(org: Org, message: string, pageOf: (linkId: string) => string) {
  const track = (whole: string, quote: string, escaped: string) => {
    const address = escaped.replaceAll('&amp;', '&');
    if (address.includes('{{') || !URL.canParse(address)) return whole;
    const url = new URL(address).href; // Letters that a header cannot hold are escaped.
    const id = digest(url).slice(0, 24);
    if (!trackedLinks(org).find(id)) trackedLinks(org).put({ id, url }); // Each reader's letter has the same links.
    return `href=${quote}${pageOf(id)}${quote}`;
  };
  return message.replace(/\bhref=(["'])(https?:\/\/[^"'<>\s]+)\1/gi, track);
}
