import { useRef } from 'react';

import { type PageHandle, WebPage } from '@/platform/pages/WebPage';

import { CALL_PAGE } from './callPage';

/** What the in-call page tells the app. */
export type MeetPageMessage =
  | { type: 'ready' | 'connected' | 'reconnecting' | 'recording' | 'leave' }
  | { type: 'error' | 'log'; message: string }
  | { type: 'disconnected'; reason: string }
  | { type: 'state'; micOn: boolean; camOn: boolean; participantCount: number };

type Props = {
  livekitUrl: string;
  token: string;
  displayName: string;
  audioEnabled?: boolean;
  videoEnabled?: boolean;
  onEvent?: (message: MeetPageMessage) => void;
};

const POST = (message: string) => `window.ReactNativeWebView.postMessage(JSON.stringify(${message}))`;

/** Asks the page whether it is ready: its own "ready" is lost when it comes before the phone listens. */
const PROBE = `(() => {
  let tries = 0;
  const timer = setInterval(() => {
    if (window.__qvMeetStart) ${POST("{ type: 'ready' }")};
    if (window.__qvMeetStart || ++tries > 50) clearInterval(timer);
  }, 100);
})()`;

type MeetStartOptions = { url: string; token: string; name: string; audio: boolean; video: boolean };

const startCall = (options: MeetStartOptions) => `(() => {
  const options = ${JSON.stringify(options)};
  try {
    if (window.__qvMeetStart) window.__qvMeetStart(options);
    else window.__qvMeetPending = options;
  } catch (error) {
    ${POST("{ type: 'error', message: 'inject failed: ' + ((error && error.message) || error) }")};
  }
})()`;

const parse = (text: string): MeetPageMessage | undefined => {
  try {
    return JSON.parse(text);
  } catch {
    return;
  }
};

/** The call itself. It starts once, and anew with another key. */
export function LiveKitRoomWebView(props: Props) {
  const { livekitUrl: url, token, displayName: name, audioEnabled = true, videoEnabled = true, onEvent } = props;
  const page = useRef<PageHandle>(null);
  const started = useRef(false);
  const hear = (text: string) => {
    const message = parse(text);
    if (!message) return;
    if (message.type === 'ready' && !started.current) {
      started.current = true;
      page.current?.run(startCall({ url, token, name, audio: audioEnabled, video: videoEnabled }));
    }
    onEvent?.(message);
  };
  const probe = () => started.current || page.current?.run(PROBE);
  const end = () => onEvent?.({ type: 'disconnected', reason: '' });
  return <WebPage ref={page} title="Meeting" html={CALL_PAGE} onLoad={probe} onMessage={hear} onEnd={end} />;
}
