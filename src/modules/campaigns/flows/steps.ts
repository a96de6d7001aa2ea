import { typedNumber } from '@/shared/basics/typedNumber';
import type { FlowStep } from '@/shared/marketing';

/** A step as its editor holds it: hours are a text while somebody types them. */
export type TypedStep = Exclude<FlowStep, { type: 'wait' }> | { type: 'wait'; hours: string };

export const asTyped = (step: FlowStep): TypedStep =>
  step.type === 'wait' ? { ...step, hours: String(step.hours) } : step;

export function asStored(step: TypedStep): FlowStep {
  if (step.type !== 'wait') return step;
  const hours = step.hours.trim() === '' ? 1 : typedNumber(step.hours);
  if (Number.isNaN(hours)) throw new Error(`“${step.hours}” is no number of hours.`);
  return { ...step, hours: hours || 1 };
}

/** What a new flow begins with. */
export const FIRST_STEPS: FlowStep[] = [
  { type: 'wait', hours: 16 },
  { type: 'send', subject: 'Welcome', html: '<p>Hi {{first_name}},</p>' },
];

/** The texts of a flow's chain, step by step. Its mails are numbered. */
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
