import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { spacing } from '@/theme/tokens';
import { Chip } from '@/ui/Chip';
import { useAskFirst } from '@/ui/useAskFirst';

import { ErrorText, Muted } from '../kit';
import { useOffer } from '../useOffer';
import { PersonHours } from './PersonHours';

export function AvailabilitySection() {
  const { staff, error } = useOffer();
  const [chosen, setChosen] = useState('');
  const [isChanged, setChanged] = useState(false);
  const askFirst = useAskFirst(isChanged);
  const userId = chosen || staff[0]?.userId;
  if (!userId)
    return (
      <>
        <Muted>Hours load from the people in Admin.</Muted>
        <ErrorText>{error}</ErrorText>
      </>
    );
  return (
    <>
      <Muted>Bookings reads Calendar free/busy when that switch is on.</Muted>
      <ScrollView
        role="group"
        aria-label="Staff"
        horizontal
        keyboardShouldPersistTaps="handled"
        showsHorizontalScrollIndicator={false}
        style={styles.row}
        contentContainerStyle={styles.people}
      >
        {staff.map((member) => (
          <Chip
            key={member.userId}
            label={member.name}
            selected={member.userId === userId}
            onPress={() => member.userId !== userId && askFirst(() => setChosen(member.userId))}
          />
        ))}
      </ScrollView>
      <PersonHours key={userId} userId={userId} onChange={setChanged} />
    </>
  );
}

const styles = StyleSheet.create({ row: { flexGrow: 0 }, people: { gap: spacing.sm } });
