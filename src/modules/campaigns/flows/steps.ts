import type { FlowStep } from '@/shared/marketing';

/** What a new flow begins with. */
export const FIRST_STEPS: FlowStep[] = [
  { type: 'wait', hours: 16 },
  { type: 'send', subject: 'Welcome', html: '<p>Hi {{first_name}},</p>' },
];

/** What the chain of a flow says of its steps. Its mails are numbered. */
export function stepTexts(steps: FlowStep[]): { title: string; sub: string }[] {
  let mails = 0;
  return steps.map((step) => {
    if (step.type === 'wait') return { title: 'Wait', sub: `${step.hours}h` };
    if (step.type === 'branch') return { title: 'Branch', sub: step.tag || 'Tag' };
    if (step.type === 'webhook') return { title: 'Webhook', sub: 'Call' };
    mails++;
    return { title: `Email ${mails}`, sub: step.subject || 'Send' };
  });
}
