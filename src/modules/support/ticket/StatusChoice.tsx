/*
 * Draws the ticket statuses as a row of segments with the current one highlighted. A tap on
 * another segment is reported through `onChoose`, and the highlight moves when the new `status`
 * comes back in. It keeps no state of its own.
 */
import { Text, View } from 'react-native';

import { choiceKeys, choicesKeys } from '@/platform/keys/arrowKeys';
import { SUPPORT_TICKET_STATUSES, type TicketStatus } from '@/shared/support';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { Tappable } from '@/ui/Tappable';

import { pretty } from '../format';
import { statusTone } from '../tones';

type Props = { status: TicketStatus; disabled: boolean; onChoose: (status: TicketStatus) => void };

export function StatusChoice({ status, disabled, onChoose }: Props) {
  const styles = useStyles();
  const { dark } = useCalPalette();
  // One tone is enough, since only the current segment is coloured.
  const { bg, fg } = statusTone(status, dark);
  return (
    <View role="group" aria-label="Status" {...choicesKeys(1)} style={styles.choice}>
      {SUPPORT_TICKET_STATUSES.map((each) => {
        // Guards the tap as well as the look: with 'open' current, tapping 'open' stops at
        // `isCurrent ||` and calls nothing, so no change is asked for that would alter nothing.
        const isCurrent = each === status;
        return (
          <Tappable
            key={each}
            label={pretty(each)}
            aria-selected={isCurrent}
            {...choiceKeys(isCurrent)}
            disabled={disabled}
            onPress={() => isCurrent || onChoose(each)}
            style={[styles.segment, isCurrent && { backgroundColor: bg }]}
          >
            <Text style={[styles.label, isCurrent && { fontWeight: '700', color: fg }]}>{pretty(each)}</Text>
          </Tappable>
        );
      })}
    </View>
  );
}

/**
 * Where the segments do not fit in one row they wrap, and `flexGrow` lets those of each row share
 * its full width.
 */
const useStyles = paletteStyles((c) => ({
  choice: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    padding: 3,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.panel,
  },
  segment: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 36,
    paddingHorizontal: 3,
    borderRadius: 9,
  },
  label: { fontSize: 13, fontWeight: '500', color: c.text2 },
}));
