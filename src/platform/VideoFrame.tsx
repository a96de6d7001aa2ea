import { LastingWebView } from './LastingWebView';

type Props = {
  title: string;
  uri: string;
  /** Hears that this device knows no such film. */
  onFail: () => void;
};

/** Only the player inside the page knows. It has given up (3) before anybody listens, or tells its parents. */
const WATCH = `{
  const film = document.querySelector('video');
  const fail = () => window.ReactNativeWebView.postMessage('');
  if (!film || film.error || film.networkState === 3) fail();
  else film.addEventListener('error', fail, true);
} true;`;

/** Plays a film that is on this device. */
export const VideoFrame = ({ title, uri, onFail }: Props) => (
  <LastingWebView
    accessibilityLabel={title}
    source={{ uri }}
    originWhitelist={['*']}
    injectedJavaScript={WATCH}
    onMessage={onFail}
    onError={onFail}
    allowFileAccess
    allowingReadAccessToURL={uri}
    allowsInlineMediaPlayback
    mediaPlaybackRequiresUserAction={false}
    style={{ backgroundColor: '#000000' }}
  />
);
