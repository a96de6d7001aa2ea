import { type Ref, useState } from 'react';
import { WebView, type WebViewProps } from 'react-native-webview';

/** A web view that begins anew after the phone, which needs its memory, has ended its page. */
export function LastingWebView(props: WebViewProps & { ref?: Ref<WebView> }) {
  const [life, setLife] = useState(0);
  const beginAnew = () => setLife((count) => count + 1);
  return <WebView key={life} {...props} onContentProcessDidTerminate={beginAnew} onRenderProcessGone={beginAnew} />;
}
