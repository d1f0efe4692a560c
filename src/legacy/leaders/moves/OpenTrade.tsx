import { StyleSheet, View } from 'react-native';
import { knownFigure } from '@/lib/knownFigure';
import { fmtNum, fmtPct } from '@/lib/numberFormat';
import { useMarket } from '@/markets/useMarket';
import { Text } from '@/ui/Text';
import { spacing } from '@/ui/tokens';
import { pnlColor } from '../../cards/PnLText';
import { ChartView } from '../../chart/ChartView';
import type { LeaderEvent } from '../../opening/useLeaderTrade';
import { fmtCoinPrice } from '../../prices/coinPrice';
import { useSzDecimals } from '../../prices/useSzDecimals';
import { estimateLiqPrice } from '../../ticket/ticketMaths';
import { leaderAvatarUrl } from '../avatar/avatarPicture';
import { leaderByWallet } from '../builtIn/leaders';
import { DriftBar, driftTone } from './DriftBar';
import { openStaleness, priceMove } from './lateness';
import { TradeStat } from './TradeStat';

/** What a leader holds, what has become of it, and what it costs to follow now. */
export function OpenTrade({ event }: { event: LeaderEvent }) {
  const { wallet, market, side, leverage, entryPrice, pnlPct, driftCostPct } = event;
  const szDecimals = useSzDecimals(market);
  const mark = knownFigure(useMarket(market).data?.price) || undefined;
  const liquidation = entryPrice && estimateLiqPrice(entryPrice, leverage, side);
  const price = (known: number | undefined) => fmtCoinPrice(known, szDecimals);
  const { pct, isBetter } = priceMove(event);
  const tone = driftTone(isBetter);
  return (
    <>
      <ChartView
        minimal
        symbol={market}
        risk={{ entry: entryPrice, liq: liquidation }}
        entryAvatar={leaderAvatarUrl(leaderByWallet(wallet)?.handle ?? wallet)}
      />
      <View style={styles.facts}>
        <TradeStat label="Entry" value={price(entryPrice)} />
        <TradeStat label="Mark" value={price(mark)} />
        <TradeStat
          label="Their PnL"
          value={fmtPct(pnlPct)}
          color={pnlPct === undefined ? undefined : pnlColor(pnlPct)}
        />
      </View>
      <View style={styles.facts}>
        <TradeStat label="Time in trade" value="—" />
        <TradeStat label="Their notional" value="—" />
        <TradeStat label="Liq (est.)" value={price(liquidation)} />
      </View>
      {openStaleness(event) === 'drifted' && (
        <DriftBar tone={tone} driftPct={driftCostPct}>
          Entering now is{' '}
          <Text variant="label" color={tone}>
            {fmtNum(pct, 1)}% {isBetter ? 'better' : 'worse'}
          </Text>{' '}
          than their entry ·{' '}
          <Text variant="label" color={tone}>
            {(driftCostPct ?? 0).toFixed(1)}%
          </Text>{' '}
          of collateral
        </DriftBar>
      )}
    </>
  );
}

const styles = StyleSheet.create({ facts: { flexDirection: 'row', gap: spacing.sm } });
