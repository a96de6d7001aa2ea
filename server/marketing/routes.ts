/*
 * Ties the web addresses under /marketing to the functions that do the work. Calling
 * marketingRoutes registers them on the doors it is given. Each handler then picks what it needs
 * out of one argument, such as org, user, params, body or step, and passes it on. Little is
 * decided here: what remains are mainly steps that span two calls, where the order counts. The
 * allowance has a function of its own, so that it can be registered on other doors without the
 * rest.
 */
import { z } from 'zod';

import {
  addContactSchema,
  commentSchema,
  createAudienceSchema,
  importContactsSchema,
  patchCampaignSettingsSchema,
  saveAutomationSchema,
  saveCampaignSchema,
  saveFormSchema,
  saveSegmentSchema,
  scheduleCampaignSchema,
  updateCampaignContactSchema,
} from '@/shared';

import type { MemberDoors } from '../core/doors';
import { inTurn } from '../core/jobs';
import { checkPermission } from '../core/permissions';
import { ADDS, CAN_BE_UNDONE } from '../core/unseen';
import {
  changeAudience,
  copyAudience,
  createAudience,
  deleteAudience,
  keepCopy,
  listAudiences,
  listPeople,
  listPeopleOnNone,
  removeFromAudience,
} from './audiences';
import {
  addNote,
  approveCampaign,
  changeNote,
  deleteCampaign,
  deleteNote,
  listCampaigns,
  listNotes,
  saveCampaign,
} from './campaigns';
import { deleteFlow, listFlows, saveFlow } from './flows';
import { deleteForm, listForms, saveForm } from './forms';
import { importSubscribers } from './importing';
import { reportOutcomes } from './outcomes';
import { resumeDelivery, retimeWaiting } from './queue';
import { previewCampaign, sendCampaign, testCampaign } from './sending';
import { campaignAllowance, changeSettings, getSettings, patchSettings } from './settings';
import { addSubscriber, deleteSubscriber, updateSubscriber } from './subscribers';

/** The month's allowance, which whoever pays for it reads, too. */
export const campaignFacts = (on: MemberDoors) => on.get('/marketing/allowance', ({ org }) => campaignAllowance(org));

export function marketingRoutes(on: MemberDoors) {
  // One set of doors for the two routes that use it below: copying an audience and adding a
  // comment.
  const adding = on.unseen(ADDS);

  on.get('/marketing/settings', ({ org }) => getSettings(org));
  on.patch('/marketing/settings', patchCampaignSettingsSchema, ({ org, user, body }) => {
    const settings = patchSettings(org, user, body);
    // Comes after the new settings are stored, because it gets only the organisation and cannot be
    // handed the new values. If patchSettings refuses, waiting mail is left as it is.
    retimeWaiting(org);
    return settings;
  });
  on.get('/marketing/reports', ({ org }) => reportOutcomes(org));
  on.unseen('What waits was meant to go out.').post('/marketing/unpause', ({ org }) => {
    // The flag goes first: while it is set, readersOf refuses to send any campaign. Only this one
    // field changes, so the checks in patchSettings are not needed.
    changeSettings(org, { campaigns_paused: false });
    resumeDelivery(org);
  });

  on.get('/marketing/audiences', ({ org }) => listAudiences(org));
  on.post('/marketing/audiences', createAudienceSchema, ({ org, body }) => createAudience(org, body.name));
  // Works in two stages: copyAudience runs by way of inTurn, and keepCopy then gets the outcome as
  // ready. Taking params out leaves who with the rest of the argument for inTurn.
  adding.slow(
    '/marketing/audiences/:id/duplicate',
    z.object({}),
    ({ params, ...who }) => inTurn(who, copyAudience(who.org, params.id)),
    ({ org, ready }) => keepCopy(org, ready),
  );
  on.patch('/marketing/audiences/:id', createAudienceSchema, ({ org, params, body }) =>
    changeAudience(org, params.id, body),
  );
  on.delete('/marketing/audiences/:id', ({ org, params, step }) => deleteAudience(org, params.id, step));
  // Shares changeAudience with the route above. Only the schema differs, and with it what the body
  // may hold.
  on.patch('/marketing/audiences/:id/segment', saveSegmentSchema, ({ org, params, body }) =>
    changeAudience(org, params.id, body),
  );
  on.get('/marketing/audiences/:id/contacts', ({ org, params }) => listPeople(org, params.id));
  on.unseen(CAN_BE_UNDONE).delete('/marketing/audiences/:id/contacts/:personId', ({ org, params }) =>
    removeFromAudience(org, params.id, params.personId),
  );

  on.get('/marketing/contacts', ({ org }) => listPeopleOnNone(org));
  on.post('/marketing/contacts', addContactSchema, ({ org, user, body }) => {
    return addSubscriber(org, body, user);
  });
  on.slow(
    '/marketing/contacts/import',
    importContactsSchema,
    ({ body, ...who }) => inTurn(who, importSubscribers(who.org, who.user, body)),
    ({ ready }) => ready,
  );
  // A status in the body makes updateSubscriber unsubscribe the person, after the other fields are
  // stored.
  on.patch('/marketing/contacts/:id', updateCampaignContactSchema, ({ org, params, body }) =>
    updateSubscriber(org, params.id, body),
  );
  // Goes further than taking somebody off one audience: memberships, consents, flow runs and
  // messages go with the person. The step is checked before anything is removed.
  on.delete('/marketing/contacts/:id', ({ org, params, step }) => deleteSubscriber(org, params.id, step));

  on.get('/marketing/campaigns', ({ org }) => listCampaigns(org));
  on.post('/marketing/campaigns', saveCampaignSchema, ({ org, user, body }) => saveCampaign(org, user, body));
  on.delete('/marketing/campaigns/:id', ({ org, params, step }) => deleteCampaign(org, params.id, step));
  // The user goes along because the letter is written as if to them, with the first word of their
  // full name as the first name.
  on.get('/marketing/campaigns/:id/preview', ({ org, user, params }) => previewCampaign(org, user, params.id));
  on.post('/marketing/campaigns/:id/approve', ({ org, user, params, step }) =>
    approveCampaign(org, user, params.id, step),
  );
  on.unseen('Only the person gets it.').post('/marketing/campaigns/:id/test', ({ org, user, params }) => {
    // No permission for outside mail is checked here, since the one copy goes to the user's own
    // address.
    testCampaign(org, user, params.id);
  });
  on.post('/marketing/campaigns/:id/send', scheduleCampaignSchema, ({ org, user, params, step }) => {
    // sendCampaign is given no user, so the permission has to be checked before it is called. The
    // step may carry scheduledAt: at 10:00, a time of 15:00 on the same day plans the campaign,
    // while 09:00 or no time sends it at once.
    checkPermission(org, user, 'mail.outside');
    sendCampaign(org, params.id, step);
  });
  on.get('/marketing/campaigns/:id/comments', ({ org, params }) => listNotes(org, params.id));
  adding.post('/marketing/campaigns/:id/comments', commentSchema, ({ org, user, params, body }) =>
    addNote(org, user, params.id, body.body),
  );
  on.patch('/marketing/campaigns/:id/comments/:noteId', commentSchema, ({ org, params, body }) =>
    changeNote(org, params.id, params.noteId, body),
  );
  on.delete('/marketing/campaigns/:id/comments/:noteId', ({ org, params, step }) =>
    deleteNote(org, params.id, params.noteId, step),
  );

  on.get('/marketing/automations', ({ org }) => listFlows(org));
  // Automations and forms have no patch route here, unlike audiences and contacts, so saving goes
  // through a post.
  on.post('/marketing/automations', saveAutomationSchema, ({ org, user, body }) => saveFlow(org, body, user));
  on.delete('/marketing/automations/:id', ({ org, params, step }) => deleteFlow(org, params.id, step));

  on.get('/marketing/forms', ({ org }) => listForms(org));
  on.post('/marketing/forms', saveFormSchema, ({ org, body }) => {
    return saveForm(org, body);
  });
  on.delete('/marketing/forms/:id', ({ org, params, step }) => deleteForm(org, params.id, step));
}
