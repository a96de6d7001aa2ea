import { type Ref, useState } from 'react';
import { WebView, type WebViewProps } from 'react-native-webview';

/** A phone that needs its memory ends a web view's page, which leaves it blank. This one begins anew then. */
export function LastingWebView(props: WebViewProps & { ref?: Ref<WebView> }) {
  const [life, setLife] = useState(0);
  const beginAnew = () => setLife((count) => count + 1);
  return <WebView key={life} {...props} onContentProcessDidTerminate={beginAnew} onRenderProcessGone={beginAnew} />;
}
