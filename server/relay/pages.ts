import type { VisitorDoors } from '../core/doors';
import { Redirect } from '../core/page';
import { trackedLinks } from '../sending/trackedLinks';
import { noteReading } from './log';

/** Pages to which the pictures and links of tracked messages lead. */
export function relayPages(open: VisitorDoors) {
  open.get('/relay/:org/:message', ({ store, params }) =>
    noteReading(store.org(params.org), params.message, 'openedAt'),
  );
  open.get('/relay/:org/:message/:link', ({ store, params }) => {
    const org = store.org(params.org);
    const { url } = trackedLinks(org).need(params.link, 'This link is no longer in use.');
    for (const mark of ['openedAt', 'clickedAt'] as const) noteReading(org, params.message, mark);
    return new Redirect(url);
  });
}
