import { View } from 'react-native';

import { spacing } from '@/theme/tokens';
import { confirm } from '@/ui/dialogs';
import { QuietButton } from '@/ui/QuietButton';
import { Tappable } from '@/ui/Tappable';
import { useAction } from '@/ui/useAction';

import { Remark } from '../Remark';
import { useChatStore } from '../store/chat.store';

export const MorePeople = ({ onPress }: { onPress: () => void }) => (
  <Tappable label="Need more people?" onPress={onPress} style={{ padding: spacing.lg }}>
    <Remark title="Need more people?" text="Start a group chat from the + button next to Chat." />
  </Tappable>
);

export function LeaveButton({ spaceId, onLeft }: { spaceId: string; onLeft: () => void }) {
  const leaveSpace = useChatStore((s) => s.leaveSpace);
  const leave = useAction(
    async () => {
      const message = 'You will need to be re-added to rejoin.';
      if (!(await confirm({ title: 'Leave chat?', message, action: 'Leave' }))) return;
      await leaveSpace(spaceId);
      onLeft();
    },
    undefined,
    { alert: 'Error' },
  );
  return (
    <View style={{ padding: spacing.lg }}>
      <QuietButton title="Leave chat" danger onPress={leave.run} />
    </View>
  );
}
