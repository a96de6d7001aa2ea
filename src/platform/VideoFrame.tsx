import { WebView } from 'react-native-webview';

/** Plays a film that is on this device. */
export const VideoFrame = ({ title, uri }: { title: string; uri: string }) => (
  <WebView
    accessibilityLabel={title}
    source={{ uri }}
    originWhitelist={['*']}
    allowFileAccess
    allowingReadAccessToURL={uri}
    allowsInlineMediaPlayback
    mediaPlaybackRequiresUserAction={false}
    style={{ backgroundColor: '#000000' }}
  />
);
