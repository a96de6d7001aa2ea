import {
  addSuppressionSchema,
  createRelayDomainSchema,
  createRelayKeySchema,
  createRelayWebhookSchema,
  patchRelayKeySchema,
  patchRelaySettingsSchema,
  patchWebhookSchema,
  removeSuppressionSchema,
  restoreTemplateSchema,
  saveRelayTemplateSchema,
  sendRelaySchema,
} from '@/shared';

import type { MemberDoors, ProgramDoors } from '../core/doors';
import { checkPermission } from '../core/permissions';
import { findPerson } from '../core/session';
import { ADDS, LAST_HOLDS, ONLY_LOOKS } from '../core/unseen';
import { checkReaders } from '../mail/addresses';
import { allowanceOf } from '../sending/allowance';
import { addBlock, listBlocks, removeBlock } from './blocks';
import { createKey, createSmtp, listKeys, listSmtp, patchKey, revoke } from './credentials';
import { addDomain, listDomains, removeDomain, verifyDomain } from './domains';
import { listMessages, report } from './log';
import { sendRelay } from './sending';
import { changeSettings, getSettings, patchSettings } from './settings';
import { deleteTemplate, listTemplates, restoreTemplate, saveTemplate } from './templates';
import { createWebhook, deleteWebhook, listWebhooks, replayWebhook, switchWebhook } from './webhooks';

/** The month's allowance, which whoever pays for it reads, too. */
export const relayFacts = (on: MemberDoors) => on.get('/relay/allowance', ({ org }) => allowanceOf(org, 'relay'));

/** Routes for the organisation's own programs. */
export function sendingRoutes(on: ProgramDoors) {
  on.get('/relay/activity', ({ org }) => listMessages(org));
  for (const path of ['/relay/send', '/relay/smtp/send'])
    on.post(path, sendRelaySchema, ({ org, user, body }) => {
      const person = findPerson(org, user.id);
      if (person && !body.sandbox) checkReaders(org, person, [body.to]);
      return sendRelay(org, body);
    });
}

export function relayRoutes(on: MemberDoors) {
  on.get('/relay/settings', ({ org }) => getSettings(org));
  on.patch('/relay/settings', patchRelaySettingsSchema, ({ org, body }) => patchSettings(org, body));
  on.unseen('It is on or off, and no more.').post(
    '/relay/unpause',
    ({ org }) => void changeSettings(org, { relay_paused: false }),
  );
  on.get('/relay/reports', ({ org }) => report(org));

  on.get('/relay/templates', ({ org }) => listTemplates(org));
  on.post('/relay/templates', saveRelayTemplateSchema, ({ org, user, body }) => {
    checkPermission(org, user, 'mail.outside'); // Programs send its words to everybody.
    return saveTemplate(org, body);
  });
  on.post('/relay/templates/:id/restore', restoreTemplateSchema, ({ org, user, params, step }) => {
    checkPermission(org, user, 'mail.outside');
    return restoreTemplate(org, params.id, step);
  });
  on.delete('/relay/templates/:id', ({ org, params, step }) => deleteTemplate(org, params.id, step));

  on.get('/relay/domains', ({ org }) => listDomains(org));
  on.post('/relay/domains', createRelayDomainSchema, ({ store, org, body }) => addDomain(store, org, body.domain));
  on.unseen(ONLY_LOOKS).post('/relay/domains/:id/verify', ({ store, org, params }) =>
    verifyDomain(store, org, params.id),
  );
  on.delete('/relay/domains/:id', ({ store, org, params, step }) => removeDomain(store, org, params.id, step));

  on.get('/relay/keys', ({ org }) => listKeys(org));
  on.post('/relay/keys', createRelayKeySchema, ({ org, user, body }) => {
    checkPermission(org, user, 'mail.outside'); // A program writes to everybody in this person's place.
    return createKey(org, user, body);
  });
  on.patch('/relay/keys/:id', patchRelayKeySchema, ({ org, user, params, body }) =>
    patchKey(org, user, params.id, body),
  );
  on.post('/relay/keys/:id/revoke', ({ org, params, step }) => revoke(org, params.id, 'key', step));
  on.get('/relay/smtp', ({ org }) => listSmtp(org));
  on.unseen(ADDS).post('/relay/smtp', ({ org, user }) => {
    checkPermission(org, user, 'mail.outside');
    return createSmtp(org, user);
  });
  on.post('/relay/smtp/:id/revoke', ({ org, params, step }) => revoke(org, params.id, 'smtp', step));

  on.get('/relay/webhooks', ({ org }) => listWebhooks(org));
  on.post('/relay/webhooks', createRelayWebhookSchema, ({ org, user, body }) => createWebhook(org, user, body.url));
  on.unseen(LAST_HOLDS).patch('/relay/webhooks/:id', patchWebhookSchema, ({ org, params, body }) =>
    switchWebhook(org, params.id, body.enabled),
  );
  on.unseen('It sends only what was to get there.').post('/relay/webhooks/:id/replay', ({ org, params }) =>
    replayWebhook(org, params.id),
  );
  on.delete('/relay/webhooks/:id', ({ org, params, step }) => deleteWebhook(org, params.id, step));

  on.get('/relay/suppressions', ({ org }) => listBlocks(org));
  on.post('/relay/suppressions', addSuppressionSchema, ({ org, body }) => addBlock(org, body));
  on.post('/relay/suppressions/remove', removeSuppressionSchema, ({ org, body }) => removeBlock(org, body));
}
