import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';
import type { PageFrameProps, PageFrameView } from './PageFrame.types';

function PageFrameOnPhone({ html, baseUrl, label, onMessage, onNavigate }: PageFrameProps) {
  return (
    <WebView
      source={{ html, baseUrl }}
      originWhitelist={['*']}
      accessibilityLabel={label}
      onMessage={({ nativeEvent }) => onMessage(nativeEvent.data)}
      onNavigationStateChange={({ url }) => onNavigate(url)}
      style={styles.page}
    />
  );
}

export const PageFrame: PageFrameView = PageFrameOnPhone;

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: 'transparent' } });
