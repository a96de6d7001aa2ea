import { LastingWebView } from './LastingWebView';

type Props = {
  title: string;
  uri: string;
  /** Is called when this device can't play the film. */
  onFail: () => void;
};

/**
 * A script that watches for failures. Only the player inside the page knows of them, and may have given up (3) before
 * anybody listens.
 */
const WATCH = `{
  const film = document.querySelector('video');
  const fail = () => window.ReactNativeWebView.postMessage('');
  film?.addEventListener('error', fail, true);
  setTimeout(() => film?.networkState === 3 && fail(), 1000);
} true;`;

/** The error code that iPhones give whenever a page is a film. */
const HANDED_TO_PLAYER = 204;

/** Plays a film that is on this device. */
export const VideoFrame = ({ title, uri, onFail }: Props) => (
  <LastingWebView
    accessibilityLabel={title}
    source={{ uri }}
    originWhitelist={['*']}
    injectedJavaScript={WATCH}
    onMessage={onFail}
    onError={(event) => {
      event.preventDefault(); // The error page would cover the player.
      if (event.nativeEvent.code !== HANDED_TO_PLAYER) onFail();
    }}
    allowFileAccess
    allowingReadAccessToURL={uri}
    allowsInlineMediaPlayback
    mediaPlaybackRequiresUserAction={false}
    style={{ backgroundColor: '#000000' }}
  />
);
