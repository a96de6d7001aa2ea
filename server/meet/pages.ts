import type { VisitorDoors } from '../core/doors';
import { html, Page } from '../core/page';
import { refuse } from '../core/refusals';
import { findRoom } from './rooms';

/** What people see who open a meeting's link in a browser. */
export function meetPages(open: VisitorDoors) {
  open.get('/meet/r/:code', ({ store, params }) => {
    const { org, id } = store.published('meet', params.code.toLowerCase()) ?? refuse(404, 'There is no such meeting.');
    const { title, code } = findRoom(org, id);
    return new Page(
      title,
      html`<h1>${title}</h1>
        <p>You are invited to a meeting in Quorvane.</p>
        <p class="card">Sign in, choose <b>Meet</b> and join with the code <b>${code}</b></p>
        <p><a class="button" href="/">Open Quorvane</a></p>`,
    );
  });
}
