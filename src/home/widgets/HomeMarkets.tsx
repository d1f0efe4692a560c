import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { UnderlineTabs } from '@/ui/tabs/UnderlineTabs';
import { useSegments, type MarketsSegment } from '../rows/useSegments';
import { HomeFavoritesSection } from './HomeFavoritesSection';
import { HomeSpotMarkets } from './HomeSpotMarkets';
import { MoverStrips } from './MoverStrips';

/** What happens on the markets. */
export function HomeMarkets() {
  const [segment, setSegment] = useState<MarketsSegment>('futures');
  const [strip, setStrip] = useState(0);
  const { tabs, shown } = useSegments(segment, setSegment);
  return (
    <View style={styles.markets}>
      <View style={styles.tabs}>
        <UnderlineTabs {...tabs} size={15} />
      </View>
      {shown === 'favorites' && <HomeFavoritesSection />}
      {shown === 'spot' && <HomeSpotMarkets />}
      {shown === 'futures' && <MoverStrips active={strip} onChange={setStrip} />}
    </View>
  );
}

const styles = StyleSheet.create({
  markets: { gap: 12 },
  tabs: { paddingHorizontal: 16 },
});
