import { z } from 'zod';

import {
  createPortalBranchSchema,
  createPortalChangelogSchema,
  createPortalSchema,
  portalAskSchema,
  portalDraftSchema,
  portalImportSchema,
  portalReviewSchema,
  portalSdkSchema,
  savePortalPageSchema,
  savePortalSpecSchema,
  updatePortalSchema,
} from '@/shared';
import { text } from '@/shared/fields.rules';

import type { MemberDoors } from '../core/doors';
import { ADDS, ONLY_LOOKS } from '../core/unseen';
import { addPage, deletePage, listPages, preview, publishDrafts, savePage } from './docPages';
import { insights, overview } from './figures';
import { checkHostname } from './hostname';
import { deleteRedirect, importMarkdown, listRedirects, replacedBy } from './import';
import { ask, draftGap, draftQuestion } from './questions';
import { needPortal } from './records';
import { addReview, createBranch, listBranches, listReviews, mergeBranch } from './reviews';
import { generateSdk, listSdks } from './sdk/sdks';
import { createPortal, deletePortal, updatePortal, viewPortal } from './sites';
import { createEntry, deleteEntry, getSpec, listChangelog, listSpecs, saveSpec } from './specs';

export function portalRoutes(on: MemberDoors) {
  const adding = on.unseen(ADDS);
  const looking = on.unseen(ONLY_LOOKS);

  on.get('/portal', ({ org }) => overview(org));
  on.post('/portal/sites', createPortalSchema, ({ store, org, body }) => createPortal(store, org, body));
  on.get('/portal/sites/:id', ({ org, params }) => viewPortal(org, needPortal(org, params.id)));
  on.patch('/portal/sites/:id', updatePortalSchema, ({ store, org, params, body }) =>
    updatePortal(store, org, params.id, body),
  );
  on.delete('/portal/sites/:id', ({ store, org, params, step }) => deletePortal(store, org, params.id, step));
  looking.post('/portal/sites/:id/domain-check', ({ store, org, params }) => checkHostname(store, org, params.id));
  on.get('/portal/sites/:id/insights', ({ org, params }) => insights(org, params.id));

  on.get('/portal/sites/:id/pages', ({ org, params }) => listPages(org, params.id));
  on.post('/portal/sites/:id/pages', savePortalPageSchema, ({ org, params, step }) => {
    addPage(org, params.id, step);
  });
  on.patch('/portal/pages/:id', savePortalPageSchema, ({ org, params, body }) => {
    savePage(org, params.id, body);
  });
  on.delete('/portal/pages/:id', ({ org, params, step }) => deletePage(org, params.id, step));
  on.post('/portal/sites/:id/publish-drafts', ({ org, params, step }) => publishDrafts(org, params.id, step));
  on.get('/portal/sites/:id/preview', z.object({ path: text().default('') }), ({ org, params, query }) =>
    preview(org, params.id, query.path),
  );
  on.post('/portal/sites/:id/import', portalImportSchema, ({ org, params, step }) =>
    importMarkdown(org, params.id, step.markdown, step),
  );
  looking.post('/portal/sites/:id/import/replaced', portalImportSchema, ({ org, params, body }) =>
    replacedBy(org, params.id, body.markdown),
  );
  on.get('/portal/sites/:id/redirects', ({ org, params }) => listRedirects(org, params.id));
  on.delete('/portal/redirects/:id', ({ org, params, step }) => deleteRedirect(org, params.id, step));

  on.get('/portal/sites/:id/specs', ({ org, params }) => listSpecs(org, params.id));
  adding.post('/portal/sites/:id/specs', savePortalSpecSchema, ({ org, params, body }) =>
    saveSpec(org, params.id, body),
  );
  on.get('/portal/specs/:id', ({ org, params }) => getSpec(org, params.id));
  on.get('/portal/sites/:id/sdk', ({ org, params }) => listSdks(org, params.id));
  adding.post('/portal/sites/:id/sdk', portalSdkSchema, ({ org, params, body }) =>
    generateSdk(org, params.id, body.language),
  );
  on.get('/portal/sites/:id/changelog', ({ org, params }) => listChangelog(org, params.id));
  adding.post('/portal/sites/:id/changelog', createPortalChangelogSchema, ({ org, params, body }) =>
    createEntry(org, params.id, body),
  );
  on.delete('/portal/changelog/:id', ({ org, params, step }) => deleteEntry(org, params.id, step));

  on.get('/portal/sites/:id/branches', ({ org, params }) => listBranches(org, params.id));
  adding.post('/portal/sites/:id/branches', createPortalBranchSchema, ({ org, params, body }) =>
    createBranch(org, params.id, body),
  );
  on.get('/portal/branches/:id/reviews', ({ org, params }) => listReviews(org, params.id));
  on.post('/portal/branches/:id/reviews', portalReviewSchema, ({ org, user, params, step }) =>
    addReview(org, user, params.id, step),
  );
  on.post('/portal/branches/:id/merge', ({ org, params, step }) => mergeBranch(org, params.id, step));

  looking.post('/portal/sites/:id/ask', portalAskSchema, ({ org, params, body }) => ask(org, params.id, body.question));
  adding.post('/portal/sites/:id/draft-question', portalDraftSchema, ({ org, params, body }) =>
    draftQuestion(org, params.id, body.question),
  );
  adding.post('/portal/sites/:id/draft-gap', ({ org, params }) => draftGap(org, params.id));
}
