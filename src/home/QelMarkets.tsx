import { useEffect, useEffectEvent } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { SpotMarketsList } from '@/spot/pairs/SpotMarketsList';
import { SearchBox } from '@/ui/controls/SearchBox';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { UnderlineTabs } from '@/ui/tabs/UnderlineTabs';
import { qel } from '@/ui/tokens';
import { ScreenHoldProvider } from '@/venue/screen/ScreenHoldProvider';
import { FavoriteMarkets } from './markets/FavoriteMarkets';
import { PerpMarkets } from './markets/PerpMarkets';
import { useMarketsView } from './markets/useMarketsView';
import { useSegments } from './rows/useSegments';

/** The markets tab. */
export function QelMarkets() {
  const { t } = useTranslation('qel');
  const { width } = useWindowDimensions();
  const { view, change, spotTab, forgetSpotTab } = useMarketsView();
  const segments = useSegments(view.segment, (segment) => change({ segment }));
  const isTaken = segments.shown === 'spot' && spotTab !== null;
  const forget = useEffectEvent(forgetSpotTab);
  // Whether coins are traded may be known only after the link was followed.
  useEffect(() => {
    if (isTaken) forget();
  }, [isTaken]);
  return (
    <SafeScreenView style={styles.screen}>
      <ScreenHoldProvider>
        <View style={styles.head}>
          <SearchBox
            value={view.query}
            onChangeText={(query) => change({ query })}
            placeholder={t('markets.searchPlaceholder')}
            clearLabel={t('markets.clearSearch')}
          />
          <UnderlineTabs {...segments.tabs} size={15} />
        </View>
        {segments.shown === 'spot' && (
          <SpotMarketsList query={view.query} winW={width} initialTab={spotTab} favorites={false} />
        )}
        {segments.shown === 'favorites' && <FavoriteMarkets view={view} onChange={change} />}
        {segments.shown === 'futures' && <PerpMarkets view={view} onChange={change} />}
      </ScreenHoldProvider>
    </SafeScreenView>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  head: { gap: 12, paddingHorizontal: 16, paddingTop: 8 },
});
