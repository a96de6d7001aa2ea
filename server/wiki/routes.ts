import {
  createWikiSpaceSchema,
  saveWikiPageSchema,
  updateWikiSpaceSchema,
  wikiAskSchema,
  wikiDraftSchema,
  wikiFeedbackSchema,
  wikiImportSchema,
  wikiSearchSchema,
} from '@/shared';

import type { MemberDoors } from '../core/doors';
import { ONLY_LOOKS } from '../core/unseen';
import { importPages } from './importing';
import { reviewQueue, showSpace, wikiOverview } from './overview';
import { changeSpace, createPage, publishPage, savePage, verifyPage } from './pages';
import { askWiki, countView, rateAnswer, searchWiki, wikiInsights } from './questions';
import { createSpace } from './spaces';
import { showPage } from './view';

export function wikiRoutes(on: MemberDoors) {
  on.get('/wiki', ({ org, user }) => wikiOverview(org, user));
  on.post('/wiki/spaces', createWikiSpaceSchema, ({ org, user, body }) => createSpace(org, user, body));
  on.get('/wiki/spaces/:id', ({ org, user, params }) => showSpace(org, user, params.id));
  on.patch('/wiki/spaces/:id', updateWikiSpaceSchema, ({ org, user, params, body }) =>
    changeSpace(org, user, params.id, body),
  );

  on.post('/wiki/pages', saveWikiPageSchema, ({ org, user, body }) => createPage(org, user, body));
  on.post('/wiki/drafts', wikiDraftSchema, ({ org, user, body }) => createPage(org, user, body));
  on.get('/wiki/pages/:id', ({ org, user, params }) => showPage(org, user, params.id));
  on.patch('/wiki/pages/:id', saveWikiPageSchema, ({ org, user, params, body }) =>
    showPage(org, user, savePage(org, user, params.id, body).id),
  );
  on.post('/wiki/pages/:id/publish', ({ org, user, params, step }) =>
    showPage(org, user, publishPage(org, user, params.id, step).id),
  );
  on.post('/wiki/pages/:id/verify', ({ org, user, params, step }) =>
    showPage(org, user, verifyPage(org, user, params.id, step).id),
  );
  on.unseen(ONLY_LOOKS).post('/wiki/pages/:id/view', ({ org, user, params }) => countView(org, user, params.id));

  on.get('/wiki/reviews', ({ org, user }) => reviewQueue(org, user));
  on.get('/wiki/insights', ({ org, user }) => wikiInsights(org, user));
  on.get('/wiki/search', wikiSearchSchema, ({ org, user, query }) => searchWiki(org, user, query));
  on.post('/wiki/ask', wikiAskSchema, ({ org, user, body }) => askWiki(org, user, body));
  on.post('/wiki/ask/feedback', wikiFeedbackSchema, ({ org, user, body }) => rateAnswer(org, user, body));
  on.post('/wiki/import', wikiImportSchema, ({ org, user, body }) => importPages(org, user, body));
}
