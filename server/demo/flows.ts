/*
 * Sets up automatic mail flows and sign-up forms for two audiences that exist already. The flows
 * are written as typed objects and stored as JSON text, while the forms are checked against their
 * schema before they are saved. Both lists are built inside fillFlows because they need the
 * audience ids passed in.
 */
import { type FlowDefinition, saveFormSchema } from '@/shared';

import { accept } from '../core/rules';
import type { Org } from '../core/store';
import { saveFlow } from '../marketing/flows';
import { saveForm } from '../marketing/forms';

/**
 * The definition with the two fields that are saved beside it and not within it.
 */
type Flow = FlowDefinition & { name: string; enabled: boolean };

/** Creates flows and sign-up forms. They come last: nobody on the lists has just joined. */
export function fillFlows(org: Org, readers: string, visitors: string) {
  const flows: Flow[] = [
    {
      name: 'Welcome to the newsletter',
      enabled: true,
      trigger: { type: 'joined', audienceId: readers },
      steps: [
        {
          type: 'send',
          subject: 'Welcome, {{first_name}}',
          html: '<p>Hi {{first_name}},</p>\n<p>Good that you are here.</p>',
        },
        { type: 'wait', hours: 72 },
        { type: 'branch', tag: 'vip' },
        {
          type: 'send',
          subject: 'Come and see the studio',
          html: '<p>Hi {{first_name}},</p>\n<p>Coffee is on us.</p>',
        },
      ],
    },
    {
      name: 'Happy birthday',
      enabled: true,
      trigger: { type: 'date', dateField: 'birthday' },
      steps: [{ type: 'send', subject: 'A light for you', html: '<p>Happy birthday, {{first_name}}!</p>' }],
    },
    {
      name: 'Tell the workshop who looks at lamps',
      enabled: false,
      trigger: { type: 'clicked' },
      steps: [
        { type: 'wait', hours: 1 },
        { type: 'webhook', url: 'https://workshop.wickford.test/interest' },
      ],
    },
  ];
  // Taking out name and enabled leaves just the trigger and the steps for the JSON. The text no
  // longer has a type, so the annotation on flows is what checks its shape here.
  for (const { name, enabled, ...definition } of flows)
    saveFlow(org, { name, enabled, definitionJson: JSON.stringify(definition) });

  // Each consent text matches the audience that its form signs people up for: the newsletter for
  // readers, the showroom for visitors.
  const forms = [
    {
      name: 'Newsletter on our website',
      consentText: 'Send me the Wickford newsletter. I can unsubscribe any time.',
      audienceId: readers,
      landingUrl: 'https://wickford.test/newsletter',
    },
    { name: 'Tablet in the showroom', consentText: 'Tell me when the showroom is open.', audienceId: visitors },
  ];
  for (const form of forms) saveForm(org, accept(saveFormSchema, form));
}
