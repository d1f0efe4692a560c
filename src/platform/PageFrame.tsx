import { useImperativeHandle, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';
import { openInAppBrowser } from './inAppBrowser';
import type { PageFrameProps, PageFrameView } from './PageFrame.types';

/** A link of the page that asks for a window of its own, such as one to its terms. */
const openWindow = (url: string) => {
  if (url.startsWith('https://')) openInAppBrowser(url).catch(() => {});
};

function PageFrameOnPhone({ ref, html, baseUrl, label, onMessage, onNavigate }: PageFrameProps) {
  const view = useRef<WebView>(null);
  useImperativeHandle(ref, () => ({
    call(name, ...args) {
      const values = args.map((arg) => JSON.stringify(arg)).join(',');
      view.current?.injectJavaScript(`window.${name} && window.${name}(${values}); true;`);
    },
  }));
  return (
    <WebView
      ref={view}
      source={{ html, baseUrl }}
      originWhitelist={['*']}
      accessibilityLabel={label}
      onMessage={({ nativeEvent }) => onMessage(nativeEvent.data)}
      onNavigationStateChange={({ url }) => onNavigate?.(url)}
      onOpenWindow={({ nativeEvent }) => openWindow(nativeEvent.targetUrl)}
      style={styles.page}
    />
  );
}

export const PageFrame: PageFrameView = PageFrameOnPhone;

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: 'transparent' } });
