import type { VisitorDoors } from '../core/doors';
import { html, Page } from '../core/page';
import { refuse } from '../core/refusals';
import { admitThisMachine } from '../core/thisMachine';
import type { OutgoingMail } from './outbox';

const MOST = 200;

const time = (sentAt: string) => new Date(sentAt).toLocaleString('en-GB', { dateStyle: 'medium', timeStyle: 'short' });

const row = ({ id, to, subject, sentAt }: OutgoingMail) => html`<p class="card">
  <a href="/outbox/${id}">${subject || '(no subject)'}</a><br>
  <span class="muted">To ${to.join(', ')} · ${time(sentAt)}</span></p>`;

const LOOK = `<base target="_top"><style>
  body { margin: 1rem; font: 16px/1.5 system-ui, sans-serif; overflow-wrap: anywhere }</style>`;

/** A mail as a page. It may hold anything, so it runs no script, and its links open in place of this page. */
const letter = ({ from, to, subject, body, sentAt }: OutgoingMail) => html`<p><a href="/outbox">All mail</a></p>
  <h1>${subject}</h1>
  <p class="muted">From ${from} to ${to.join(', ')} · ${time(sentAt)}</p>
  <iframe title="Message" sandbox="allow-top-navigation-by-user-activation" srcdoc="${LOOK + body}"
    style="width: 100%; height: 70vh; border: 0; border-radius: 1rem; background: #fff; color-scheme: light"></iframe>`;

/** The pages of /outbox. Their mails hold links to new passwords, so only this machine reads them. */
export function outboxPages(open: VisitorDoors) {
  open.get('/outbox', ({ store, ...visitor }) => {
    admitThisMachine(visitor);
    const mails = store
      .inAllOrgs<OutgoingMail>('outgoing', MOST)
      .sort((one, other) => other.sentAt.localeCompare(one.sentAt));
    const empty = html`<p class="muted">Nothing has been sent to anybody outside yet.</p>`;
    return new Page('Outgoing mail', html`<h1>Outgoing mail</h1>${mails.length > 0 ? mails.map(row) : empty}`);
  });
  open.get('/outbox/:id', ({ store, params, ...visitor }) => {
    admitThisMachine(visitor);
    const mail = store.inAllOrgs<OutgoingMail>('outgoing', MOST).find(({ id }) => id === params.id);
    return mail ? new Page(mail.subject, letter(mail)) : refuse(404, 'This mail does not exist.');
  });
}
