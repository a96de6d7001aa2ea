/*
 * Draws the part of the service editor that covers availability, staff and questions. The values
 * belong to the parent's form: each edit builds a new list or flag and hands just that field to
 * onChange. The only state kept here is which question was added last, to lead the keyboard to it.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { keysGoTo } from '@/platform/keys/keysGoOn';
import type { BookingStaffMember } from '@/shared/bookings';
import { SwitchRow } from '@/ui/forms/SwitchRow';
import { useRowLeft } from '@/ui/lists/useRowLeft';
import { QuietButton } from '@/ui/QuietButton';
import { TextLink } from '@/ui/TextLink';

import { BookingsField, Muted, Strong } from '../kit';
import { switched } from '../options';
import { addQuestion, type ServiceDraft } from './draft';

type Props = {
  values: ServiceDraft;
  /**
   * The hint about missing staff looks only at these people, so it also shows when staffIds holds
   * nothing but ids absent from this list.
   */
  staff: BookingStaffMember[];
  onChange: (fields: Partial<ServiceDraft>) => void;
};

/** Whether a service can be booked, who delivers it, and what its guests are asked. */
export function Intake({ values, staff, onChange }: Props) {
  const { active, staffIds, questions } = values;
  // Compared with each question's key while drawing: the matching field gets keysGoTo as its ref,
  // which runs when that field mounts.
  const [added, setAdded] = useState<string>();
  // While this is true, the Remove links of all questions are disabled, not just one.
  const hasMoved = useRowLeft(questions.length);
  const ask = (asked: string, label: string) =>
    onChange({ questions: questions.map((question) => (question.key === asked ? { ...question, label } : question)) });
  return (
    <>
      <Strong role="heading">Intake</Strong>
      <SwitchRow title="Active" value={active} onChange={(on) => onChange({ active: on })} />
      {staff.map(({ userId, name }) => (
        <SwitchRow
          key={userId}
          title={name}
          value={staffIds.includes(userId)}
          onChange={(on) => onChange({ staffIds: switched(staffIds, userId, on) })}
        />
      ))}
      {!staff.some(({ userId }) => staffIds.includes(userId)) && (
        <Muted>Switch on who delivers it. Until then, guests find no free time.</Muted>
      )}
      <QuietButton
        title="Add a text question"
        onPress={() => {
          const next = addQuestion(questions);
          onChange({ questions: next });
          // Takes the key from the new list, because questions still holds the old one during this
          // press. The new question is read from the end of the list.
          setAdded(next.at(-1)?.key);
        }}
      />
      {questions.map(({ key, label }) => (
        <View key={key}>
          <BookingsField
            ref={key === added ? keysGoTo : undefined}
            label="Intake question"
            value={label}
            onChangeText={(text) => ask(key, text)}
          />
          <TextLink
            title="Remove question"
            description={[label]}
            disabled={hasMoved}
            onPress={() => onChange({ questions: questions.filter((question) => question.key !== key) })}
          />
        </View>
      ))}
    </>
  );
}
