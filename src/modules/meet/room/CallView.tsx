import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { apiClient } from '@/api/client';
import { sayAloud } from '@/platform/aloud/sayAloud';
import { useAuthStore } from '@/session/auth.store';
import type { MeetJoinResult } from '@/shared/meet';
import type { HostAction } from '@/shared/requests';
import { spacing, typography } from '@/theme/tokens';
import { confirm } from '@/ui/dialogs/dialogs';
import { useAction } from '@/ui/loading/useAction';
import { useSystemBack } from '@/ui/ways/useSystemBack';

import { CallControls } from './CallControls';
import { InviteModal } from './InviteModal';
import { LiveKitRoomWebView } from './LiveKitRoomWebView';
import { RoomBar } from './RoomBar';
import { statusLine } from './room';
import { useAwake } from './useAwake';
import { useCall } from './useCall';
import type { Meeting } from './useMeeting';

type Props = { meeting: Meeting; joined: MeetJoinResult; title: string; onLeave: () => void };

export function CallView({ meeting, joined, title, onLeave }: Props) {
  const fullName = useAuthStore((s) => s.user?.fullName);
  const { room, me } = meeting;
  const firstLog = meeting.fromForm ? `URL: ${joined.livekitUrl}` : null;
  const call = useCall({ firstLog, onDevices: meeting.change, onNews: meeting.reload, onLeave });
  useAwake(call.media !== 'failed');
  const retry = useAction(async () => {
    if (await meeting.rejoin()) call.retry();
  });
  const host = useAction(
    async (action: HostAction['action']) => {
      if (!room) return;
      meeting.showRoom(await apiClient.meetHostAction(room.id, { action }));
      if (action === 'end') onLeave();
    },
    'Could not perform host action.',
    { alert: 'Action failed' },
  );
  // The host who ends a meeting reads nothing of a lost connection.
  const error = host.runningWith?.[0] === 'end' ? null : (retry.error ?? call.error);
  const [inviting, setInviting] = useState(false);
  const [query, setQuery] = useState('');
  const askToLeave = async () => {
    if (await confirm({ title: 'Leave the meeting?', action: 'Leave' })) onLeave();
  };
  // Back asks first, so that nobody drops out of a call because a thumb has touched the edge of the screen.
  useSystemBack(true, askToLeave);
  const status = statusLine(call.media, call.participants) + (room?.recordingActive ? ' · REC' : '');
  const heard = (call.media === 'connected' || call.media === 'reconnecting') && status;
  useEffect(() => {
    if (heard) sayAloud(heard);
  }, [heard]);
  return (
    <SafeAreaView edges={['bottom']} style={styles.call}>
      <RoomBar title={title} subtitle={status} exit="Leave" onLeave={onLeave} />
      <View style={styles.strip}>
        {error && (
          <Text role="alert" style={styles.error}>
            {error}
          </Text>
        )}
        {call.log && call.media !== 'connected' && (
          <Text numberOfLines={2} style={styles.log}>
            {call.log}
          </Text>
        )}
        <CallControls
          room={room}
          host={host}
          onInvite={() => setInviting(true)}
          onRetry={call.media === 'failed' ? retry.run : undefined}
          onLeave={onLeave}
        />
      </View>
      <LiveKitRoomWebView
        key={`${joined.roomId}-${call.generation}`}
        livekitUrl={joined.livekitUrl}
        token={joined.token}
        displayName={me.name || fullName || 'Guest'}
        audioEnabled={me.micOn}
        videoEnabled={me.camOn}
        onEvent={call.hear}
      />
      {inviting && room && (
        <InviteModal roomId={room.id} query={query} onQuery={setQuery} onClose={() => setInviting(false)} />
      )}
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  call: { flex: 1, backgroundColor: '#070b1a' },
  strip: { gap: spacing.xs, paddingHorizontal: spacing.lg, paddingVertical: spacing.md },
  error: { ...typography.detail, lineHeight: 20, color: '#ff9a80' },
  log: { ...typography.caption, color: '#8792b8' },
});
