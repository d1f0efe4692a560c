import { useLocalSearchParams } from 'expo-router';
import { useWindowDimensions } from 'react-native';
import { SpotMarketsList } from '@/spot/pairs/SpotMarketsList';
import { spotTabOfParam } from '@/spot/pairs/spotTabs';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { ScreenHoldProvider } from '@/venue/screen/ScreenHoldProvider';

/** The markets tab. */
export function QelMarkets() {
  const { width } = useWindowDimensions();
  const { tab } = useLocalSearchParams<{ tab?: string }>();
  return (
    <SafeScreenView>
      <ScreenHoldProvider>
        <SpotMarketsList query="" winW={width} initialTab={spotTabOfParam(tab)} />
      </ScreenHoldProvider>
    </SafeScreenView>
  );
}
