import { useLocalSearchParams } from 'expo-router';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { SpotMarketsList } from '@/spot/pairs/SpotMarketsList';
import { spotTabOfParam } from '@/spot/pairs/spotTabs';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { qel } from '@/ui/tokens';
import { ScreenHoldProvider } from '@/venue/screen/ScreenHoldProvider';

/** The markets tab. */
export function QelMarkets() {
  const { width } = useWindowDimensions();
  const { tab } = useLocalSearchParams<{ tab?: string }>();
  return (
    <SafeScreenView style={styles.screen}>
      <ScreenHoldProvider>
        <SpotMarketsList query="" winW={width} initialTab={spotTabOfParam(tab)} />
      </ScreenHoldProvider>
    </SafeScreenView>
  );
}

const styles = StyleSheet.create({ screen: { backgroundColor: qel.bg } });
