import { useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import type { PageFrameProps, PageFrameView } from './PageFrame.types';

/** Nobody may run a script in such a frame, so what is to be called goes there as a message. */
const TAKE_CALLS = `<script>
addEventListener('message', function (event) {
  if (event.source !== parent) return;
  var run = window[event.data.name];
  if (typeof run === 'function') run.apply(null, event.data.args);
});
</script>`;

function PageFrameInBrowser({ ref, html, baseUrl, label, onMessage }: PageFrameProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  useImperativeHandle(ref, () => ({
    call: (name, ...args) => frame.current?.contentWindow?.postMessage({ name, args }, '*'),
  }));
  const hear = useEffectEvent(({ source, data }: MessageEvent) => {
    const isOwn = source !== null && source === frame.current?.contentWindow;
    if (isOwn && typeof data === 'string') onMessage(data);
  });
  useEffect(() => {
    const listener = (event: MessageEvent) => hear(event);
    addEventListener('message', listener);
    return () => removeEventListener('message', listener);
  }, []);
  const base = baseUrl === undefined ? '' : `<base href="${baseUrl}/">`;
  return (
    <iframe
      ref={frame}
      title={label}
      // Without "allow-same-origin" the page has an origin of its own, and reads no storage of ours.
      sandbox="allow-scripts allow-forms allow-popups"
      srcDoc={html.replace('<head>', () => `<head>${base}${ref ? TAKE_CALLS : ''}`)}
      style={{ flex: 1, border: 0 }}
    />
  );
}

export const PageFrame: PageFrameView = PageFrameInBrowser;
