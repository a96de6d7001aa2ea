import { type Ref, useImperativeHandle, useRef } from 'react';
import { WebView } from 'react-native-webview';

export type PageHandle = { run: (script: string) => void };

type Props = {
  ref: Ref<PageHandle>;
  title: string;
  /** The whole page, with a head. What it says to ReactNativeWebView.postMessage arrives in onMessage. */
  html: string;
  onLoad: () => void;
  onMessage: (text: string) => void;
  /** Is called when the phone, which needs its memory, has ended the page. Nothing is left of it. */
  onEnd: () => void;
};

/** The phone's own address. Web views give camera and microphone to no other page without a certificate. */
const ADDRESS = 'http://localhost/';

/** A page of our own: it runs its scripts, uses the camera and the microphone, and stays where it is. */
export function WebPage({ ref, title, html, onLoad, onMessage, onEnd }: Props) {
  const view = useRef<WebView>(null);
  useImperativeHandle(ref, () => ({ run: (script) => view.current?.injectJavaScript(`${script}; true;`) }));
  return (
    <WebView
      ref={view}
      accessibilityLabel={title}
      source={{ html, baseUrl: ADDRESS }}
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={({ url }) => url === ADDRESS || url === 'about:blank'}
      onLoadEnd={onLoad}
      onMessage={({ nativeEvent }) => onMessage(nativeEvent.data)}
      onContentProcessDidTerminate={onEnd}
      onRenderProcessGone={onEnd}
      domStorageEnabled
      allowsInlineMediaPlayback
      allowsFullscreenVideo
      mediaPlaybackRequiresUserAction={false}
      mediaCapturePermissionGrantType="grant"
      style={{ backgroundColor: 'transparent' }}
    />
  );
}
