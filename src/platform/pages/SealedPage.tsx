import { type Ref, useImperativeHandle, useRef } from 'react';
import type { WebView } from 'react-native-webview';

import { LastingWebView } from './LastingWebView';

export type SealedPageHandle = { post: (message: object) => void };

type Props = {
  ref: Ref<SealedPageHandle>;
  title: string;
  /** The whole page. Texts that it gives to ReactNativeWebView.postMessage arrive in onMessage, such as that it is ready. */
  html: string;
  /** The function of the page that takes what the app posts. */
  receiver: string;
  onMessage: (text: string) => void;
};

const ADDRESS = 'https://localhost/';

/** A page that runs its own scripts and reaches nothing else: no file, no other address, nothing of the app. */
export function SealedPage({ ref, title, html, receiver, onMessage }: Props) {
  const view = useRef<WebView>(null);
  useImperativeHandle(ref, () => ({
    post: (message) => view.current?.injectJavaScript(`window.${receiver}?.(${JSON.stringify(message)}); true;`),
  }));
  return (
    <LastingWebView
      ref={view}
      accessibilityLabel={title}
      source={{ html, baseUrl: ADDRESS }}
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={({ url }) => url === ADDRESS || url === 'about:blank'}
      onMessage={({ nativeEvent }) => onMessage(nativeEvent.data)}
      keyboardDisplayRequiresUserAction={false}
      hideKeyboardAccessoryView
      setSupportMultipleWindows={false}
      allowFileAccess={false}
      allowFileAccessFromFileURLs={false}
      allowUniversalAccessFromFileURLs={false}
      mixedContentMode="never"
      nestedScrollEnabled
    />
  );
}
