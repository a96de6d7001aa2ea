import { View } from 'react-native';

import { getApiErrorMessage } from '@/api/errors';
import { spacing } from '@/theme/tokens';
import { alert, confirm } from '@/ui/dialogs';
import { QuietButton } from '@/ui/QuietButton';
import { Tappable } from '@/ui/Tappable';
import { Remark } from '../Remark';
import { useChatStore } from '../store/chat.store';

export const MorePeople = ({ onPress }: { onPress: () => void }) => (
  <Tappable label="Need more people?" onPress={onPress} style={{ padding: spacing.lg }}>
    <Remark title="Need more people?" text="Start a group chat from the + button next to Chat." />
  </Tappable>
);

export function LeaveButton({ spaceId, onLeft }: { spaceId: string; onLeft: () => void }) {
  const leaveSpace = useChatStore((s) => s.leaveSpace);
  const leave = async () => {
    const message = 'You will need to be re-added to rejoin.';
    if (!(await confirm({ title: 'Leave chat?', message, action: 'Leave' }))) return;
    try {
      await leaveSpace(spaceId);
      onLeft();
    } catch (failure) {
      alert('Error', getApiErrorMessage(failure));
    }
  };
  return (
    <View style={{ padding: spacing.lg }}>
      <QuietButton title="Leave chat" danger onPress={leave} />
    </View>
  );
}
