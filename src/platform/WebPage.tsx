import { type Ref, useImperativeHandle, useRef } from 'react';
import { WebView } from 'react-native-webview';

import { serverOrigin } from './serverOrigin';

export type PageHandle = { run: (script: string) => void };

type Props = {
  ref: Ref<PageHandle>;
  title: string;
  /** The whole page, with a head. What it says to ReactNativeWebView.postMessage arrives in onMessage. */
  html: string;
  onLoad: () => void;
  onMessage: (text: string) => void;
};

/** A page of our own: it runs its scripts, uses the camera and the microphone, and stays where it is. */
export function WebPage({ ref, title, html, onLoad, onMessage }: Props) {
  const view = useRef<WebView>(null);
  useImperativeHandle(ref, () => ({ run: (script) => view.current?.injectJavaScript(`${script}; true;`) }));
  const baseUrl = `${serverOrigin}/`;
  return (
    <WebView
      ref={view}
      accessibilityLabel={title}
      source={{ html, baseUrl }}
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={({ url }) => url === baseUrl || url === 'about:blank'}
      onLoadEnd={onLoad}
      onMessage={({ nativeEvent }) => onMessage(nativeEvent.data)}
      domStorageEnabled
      allowsInlineMediaPlayback
      allowsFullscreenVideo
      mediaPlaybackRequiresUserAction={false}
      mediaCapturePermissionGrantType="grant"
      style={{ backgroundColor: 'transparent' }}
    />
  );
}
