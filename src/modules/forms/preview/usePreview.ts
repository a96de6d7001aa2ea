import { useState } from 'react';

import { apiClient } from '@/api/client';
import type { FormRecord, FormResponse, FormTestResult } from '@/shared/forms';
import { useAction } from '@/ui/loading/useAction';

export type Answer = FormResponse['answers'][string];

/** A walk through a form as people outside take it, up to a response that is marked as a test. */
export function usePreview({ id, published, draft }: FormRecord) {
  const schema = published ?? draft;
  const { pages } = schema;
  const [index, setIndex] = useState(0);
  const [turns, setTurns] = useState(0);
  const [answers, setAnswers] = useState<FormResponse['answers']>({});
  const [consent, setConsent] = useState(false);
  const [result, setResult] = useState<FormTestResult | null>(null);
  const number = Math.min(index, pages.length - 1) + 1;
  const submit = useAction(async () => {
    setResult(null);
    setResult(await apiClient.formTest(id, { answers, consent, honeypot: '', pageReached: number, finish: true }));
  }, 'The test was not stored.');
  return {
    schema,
    page: pages[number - 1],
    number,
    /** How often the person has gone on or back, as the page's key. */
    turns,
    isLast: number === pages.length,
    turn: (by: 1 | -1) => {
      setIndex(number - 1 + by);
      setTurns(turns + 1);
    },
    answers,
    answer: (fieldId: string, value: Answer) => setAnswers((before) => ({ ...before, [fieldId]: value })),
    consent,
    toggleConsent: () => setConsent(!consent),
    submit,
    result,
  };
}

export type PreviewState = ReturnType<typeof usePreview>;

/** What came of a test: "Thanks. Status: submitted. support_ticket created HD-21". */
export function resultLine({ confirmation, status, actions }: FormTestResult): string {
  const runs = actions.flatMap(({ kind, status: outcome, ref, error }) => [kind, outcome, ref, error]);
  return [`${confirmation} Status: ${status}.`, ...runs].filter(Boolean).join(' ');
}
