import { asFields, type Fields, isFields } from './basics/looseFields';
import { FLOW_TRIGGERS, type FlowDefinition, type FlowStep, type FlowTrigger } from './marketing';

/** A flow as its editor holds it: without an audience or a date field, their texts are empty. */
export type Flow = { type: FlowTrigger; audienceId: string; dateField: string; steps: FlowStep[] };

const asText = (value: unknown) => String(value ?? '');

const STEPS: Record<FlowStep['type'], (step: Fields) => FlowStep> = {
  wait: ({ hours }) => ({ type: 'wait', hours: Number(hours) || 16 }),
  send: ({ subject, html }) => ({ type: 'send', subject: asText(subject), html: asText(html) }),
  branch: ({ tag }) => ({ type: 'branch', tag: asText(tag) }),
  webhook: ({ url }) => ({ type: 'webhook', url: asText(url) }),
};

/** A stored step, or none where it is of an unknown kind or no step at all. */
function asStep(value: unknown): FlowStep[] {
  if (!isFields(value) || typeof value.type !== 'string' || !Object.hasOwn(STEPS, value.type)) return [];
  return [STEPS[value.type as FlowStep['type']](value)];
}

/** Reads a stored definition, whatever has become of it. */
export function parseFlow(definitionJson?: string): Flow {
  const empty: Flow = { type: 'joined', audienceId: '', dateField: '', steps: [] };
  try {
    const { trigger, steps } = JSON.parse(definitionJson ?? '');
    if (steps != null && !Array.isArray(steps)) return empty;
    const { type, audienceId, dateField } = asFields(trigger);
    return {
      type: FLOW_TRIGGERS.find((one) => one === type) ?? 'joined',
      audienceId: asText(audienceId),
      dateField: asText(dateField),
      steps: (steps ?? []).flatMap(asStep),
    };
  } catch {
    return empty;
  }
}

export function writeFlow({ type, audienceId, dateField, steps }: Flow): string {
  const trigger = { type, ...(audienceId && { audienceId }), ...(type === 'date' && { dateField }) };
  return JSON.stringify({ trigger, steps } satisfies FlowDefinition);
}
