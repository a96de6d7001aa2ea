import { useEffect, useImperativeHandle, useRef } from 'react';

import type * as Phone from './WebPage';

/** A script that gives the page the same way to speak as a phone's web view. */
const CHANNEL = '<script>window.ReactNativeWebView={postMessage:(text)=>parent.postMessage(text,origin)}</script>';

/** A page with our origin: browsers give the camera to no other. */
export const WebPage: typeof Phone.WebPage = ({ ref, title, html, onLoad, onMessage }) => {
  const frame = useRef<HTMLIFrameElement>(null);
  useImperativeHandle(ref, () => ({
    run: (code) => {
      const page = frame.current?.contentDocument;
      if (!page) return;
      const script = page.createElement('script');
      script.textContent = code;
      page.head.append(script);
      script.remove();
    },
  }));
  useEffect(() => {
    const hear = ({ source, data }: MessageEvent) => {
      if (source === frame.current?.contentWindow) onMessage(String(data));
    };
    window.addEventListener('message', hear);
    return () => window.removeEventListener('message', hear);
  }, [onMessage]);
  return (
    <iframe
      ref={frame}
      title={title}
      srcDoc={html.replace('<head>', `<head>${CHANNEL}`)}
      allow="camera; microphone; autoplay; fullscreen"
      onLoad={onLoad}
      style={{ flex: 1, border: 0, width: '100%', minHeight: 0 }}
    />
  );
};
