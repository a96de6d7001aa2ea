import type { FastifyReply, FastifyRequest } from 'fastify';

import { fieldInWords } from '@/shared/screenWords';

import { isForm } from './bodies';
import { diskTrouble } from './diskTrouble';
import { noteMistake } from './mistakes';
import { html, Page, sendPage } from './page';
import { Refusal } from './refusals';
import type { Store } from './store';

/** Whether a person reads the answer itself: they have opened a page, or sent a plain form from one. */
const isRead = (request: FastifyRequest) => !request.url.startsWith('/api/') || isForm(request);

/** The page at an address that was mistyped or is incomplete. */
const NO_PAGE = new Page(
  'There is no page here',
  html`<h1>There is no page here</h1><p><a href="/">Go to the start</a></p>`,
);

/** What people are told of a failure. Of a mistake of the server they need no details. */
function asRefusal(failure: Error & { statusCode?: number }) {
  const { statusCode = 500, message } = failure;
  if (failure instanceof Refusal) return failure;
  return diskTrouble(failure) ?? new Refusal(statusCode, statusCode < 500 ? message : 'The server made a mistake.');
}

/** Labels the fields that a refusal is about as the screens do. No screen shows the names that they have in requests. */
function labelled({ issues, changed }: Refusal['details'], { routeOptions: { url = '' } }: FastifyRequest) {
  const labelOf = (name: PropertyKey) => fieldInWords(String(name), url.replace('/api/v1', ''));
  return {
    issues: issues?.map((issue) => {
      const [name, ...inner] = issue.path;
      return inner.length > 0 || !name ? issue : { ...issue, label: labelOf(name) };
    }),
    changed: changed?.map((field) => ({ ...field, label: labelOf(field.name) })),
  };
}

/** Names what others have changed meanwhile, in place of the sentence for all. */
function newsOf(changed: { label: string }[]) {
  const labels = [...new Set(changed.map(({ label }) => `“${label}”`))];
  const [have, them] = labels.length > 1 ? ['have', 'them'] : ['has', 'it'];
  const names = new Intl.ListFormat('en-GB').format(labels);
  return `${names} ${have} changed elsewhere meanwhile. Look at ${them} again, then go on.`;
}

/** The client shows the message of a refusal to the person, so none goes out without one. Whoever opens a page gets a page. */
export function answerFailure(failure: Error, request: FastifyRequest, reply: FastifyReply) {
  const { status, message, details } = asRefusal(failure);
  if (!isRead(request)) {
    const { changed, issues } = labelled(details, request);
    return reply.code(status).send({ message: changed ? newsOf(changed) : message, ...details, changed, issues });
  }
  // Nobody has chosen these words: the address itself cannot be read.
  if (status === 400 && request.method === 'GET' && !(failure instanceof Refusal))
    return sendPage(reply.code(404), NO_PAGE);
  const reason = details.issues?.[0]?.message ?? message;
  return sendPage(reply.code(status), new Page(reason, html`<h1>${reason}</h1>`));
}

/** Answers as `answerFailure` does, and notes a request in which the server itself has failed. */
export const answerAndNote = (store: Store) => (failure: Error, request: FastifyRequest, reply: FastifyReply) => {
  if (asRefusal(failure).status >= 500) noteMistake(store, request, reply, failure);
  return answerFailure(failure, request, reply);
};

export function answerUnknown(request: FastifyRequest, reply: FastifyReply) {
  return isRead(request) && request.headers.accept?.includes('text/html')
    ? sendPage(reply.code(404), NO_PAGE)
    : reply.code(501).send({ message: `The server does not know ${request.method} ${request.url}.` });
}
