/*
 * Answers a meeting's link with a small HTML page, which lets nobody in by itself. The code in the
 * path leads to an organization and a room there. A room that has ended shows its title and why it
 * closed, while any other shows the code to join with and whom to ask for an account.
 */
import { memberName, whyClosed } from '@/shared';

import { organizationOf } from '../admin/organization';
import type { VisitorDoors } from '../core/doors';
import { html, Page } from '../core/page';
import { refuse } from '../core/refusals';
import { users } from '../core/session';
import { findRoom } from './rooms';

/** What people see who open a meeting's link in a browser. */
export function meetPages(open: VisitorDoors) {
  open.get('/meet/r/:code', ({ store, params }) => {
    // Lower-casing lets a link typed in capitals work too.
    const { org, id } = store.published('meet', params.code.toLowerCase()) ?? refuse(404, 'There is no such meeting.');
    const room = findRoom(org, id);
    const { title, code, hostUserId, endedAt } = room;
    if (endedAt) return new Page(title, html`<h1>${title}</h1><p>${whyClosed(room)}</p>`);
    const { name } = organizationOf(org);
    // The host's account may be gone, so the page has other words for that.
    const host = users(org).find(hostUserId);
    return new Page(
      title,
      html`<h1>${title}</h1>
        <p>You are invited to a meeting at ${name}, in Quorvane.</p>
        <p class="card">Sign in, choose <b>Meet</b> and join with the code <b>${code}</b></p>
        <p><a class="button" href="/">Open Quorvane</a></p>
        <p>Only people with an account at ${name} can join. If you have none, please write to
          ${host ? html`${memberName(host)}: <a href="mailto:${host.email}">${host.email}</a>` : 'whoever invited you'}.</p>`,
    );
  });
}
