import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';
import { openInAppBrowser } from './inAppBrowser';
import type { PageFrameProps, PageFrameView } from './PageFrame.types';

/** A link of the page that asks for a window of its own, such as one to its terms. */
const openWindow = (url: string) => {
  if (url.startsWith('https://')) openInAppBrowser(url).catch(() => {});
};

function PageFrameOnPhone({ html, baseUrl, label, onMessage, onNavigate }: PageFrameProps) {
  return (
    <WebView
      source={{ html, baseUrl }}
      originWhitelist={['*']}
      accessibilityLabel={label}
      onMessage={({ nativeEvent }) => onMessage(nativeEvent.data)}
      onNavigationStateChange={({ url }) => onNavigate(url)}
      onOpenWindow={({ nativeEvent }) => openWindow(nativeEvent.targetUrl)}
      style={styles.page}
    />
  );
}

export const PageFrame: PageFrameView = PageFrameOnPhone;

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: 'transparent' } });
