import { useEffect, useEffectEvent, useRef } from 'react';
import type { PageFrameProps, PageFrameView } from './PageFrame.types';

function PageFrameInBrowser({ html, baseUrl, label, onMessage }: PageFrameProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const hear = useEffectEvent(({ source, data }: MessageEvent) => {
    const isOwn = source !== null && source === frame.current?.contentWindow;
    if (isOwn && typeof data === 'string') onMessage(data);
  });
  useEffect(() => {
    const listener = (event: MessageEvent) => hear(event);
    addEventListener('message', listener);
    return () => removeEventListener('message', listener);
  }, []);
  return (
    <iframe
      ref={frame}
      title={label}
      // Without "allow-same-origin" the page has an origin of its own, and reads no storage of ours.
      sandbox="allow-scripts allow-forms allow-popups"
      srcDoc={html.replace('<head>', `<head><base href="${baseUrl}/">`)}
      style={{ flex: 1, border: 0 }}
    />
  );
}

export const PageFrame: PageFrameView = PageFrameInBrowser;
