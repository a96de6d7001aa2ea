import { useState } from 'react';

import type { MeetPageMessage } from './LiveKitRoomWebView';
import type { MeetMediaState } from './room';

type Call = { media: MeetMediaState; participants: number; error: string | null; log: string | null };

const disconnected = (reason: string) =>
  reason
    ? `Disconnected (${reason}). Check network / LiveKit, then Retry.`
    : 'Disconnected from media server. Tap Retry.';

type Options = {
  firstLog: string | null;
  /** Is called with the devices that are on, so that the next page does not switch on what the person has switched off. */
  onDevices: (devices: { micOn: boolean; camOn: boolean }) => void;
  /** Is called when the call begins or goes on after a break, or when its recording begins or ends. */
  onNews: () => void;
  onLeave: () => void;
};

/** The state of the call, as the in-call page reports it. Each new page connects anew. */
export function useCall({ firstLog, onDevices, onNews, onLeave }: Options) {
  const [generation, setGeneration] = useState(0);
  const [call, setCall] = useState<Call>({ media: 'connecting', participants: 0, error: null, log: firstLog });
  const change = (part: Partial<Call>) => setCall((last) => ({ ...last, ...part }));

  const hear = (message: MeetPageMessage) => {
    if (message.type === 'leave') onLeave();
    if (message.type === 'connected') {
      change({ media: 'connected', error: null });
      onNews();
    }
    if (message.type === 'reconnecting') change({ media: 'reconnecting', log: null });
    if (message.type === 'recording') onNews();
    if (message.type === 'disconnected') change({ media: 'failed', error: disconnected(message.reason) });
    if (message.type === 'error') change({ media: 'failed', error: message.message });
    if (message.type === 'log') change({ log: message.message });
    if (message.type === 'state') {
      const { participantCount, micOn, camOn } = message;
      change({ participants: participantCount });
      onDevices({ micOn, camOn });
    }
  };
  const retry = () => {
    change({ media: 'connecting', error: null, log: null });
    setGeneration(generation + 1);
  };
  return { ...call, generation, hear, retry };
}
