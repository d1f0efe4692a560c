import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { pairLabel } from '@/lib/priceFormat';
import { useSpotEnabledView } from '@/spot/flags/useSpotFlags';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { qel } from '@/ui/tokens';
import { ScreenHoldProvider } from '@/venue/screen/ScreenHoldProvider';
import { QelTerminal } from './QelTerminal';
import { rememberSpotPair, useTradeSession } from './shownMarket/tradeSession';
import { useMarketChoice } from './shownMarket/useMarketChoice';
import { SpotTerminal } from './spot/SpotTerminal';
import { TradeClassTabs } from './TradeClassTabs';

/** The trade tab. */
export function QelFutures() {
  const { t } = useTranslation('qel');
  const { symbol, notice, carry, select, pickerAsks, forgetServed } = useMarketChoice();
  const { cls, spotIndex } = useTradeSession();
  const hasSpot = useSpotEnabledView();
  const isSpot = hasSpot && cls === 'spot';
  useEffect(() => (isSpot ? undefined : forgetServed), [isSpot, forgetServed]);
  const told = notice && {
    n: notice.n,
    kind: notice.about === 'pending' ? ('info' as const) : ('err' as const),
    text: t(`markets.${notice.about}Pair`, { pair: pairLabel(notice.symbol) }),
  };
  return (
    <SafeScreenView style={styles.screen}>
      <ScreenHoldProvider>
        <TradeClassTabs />
        {isSpot ? (
          <SpotTerminal index={spotIndex} onIndexChange={rememberSpotPair} />
        ) : (
          <QelTerminal
            symbol={symbol}
            onSelectSymbol={select}
            notice={told}
            carry={carry}
            pickerAsks={pickerAsks}
          />
        )}
      </ScreenHoldProvider>
    </SafeScreenView>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
});
