/*
 * Lists the surfaces of the showcase as data: a slot height, the texts of the empty state, a
 * skeleton, and the real content it stands for. StatesShowcase maps over the list and hands each
 * entry to Surface, which draws and measures it. Slot, skeleton and content of an entry must come
 * out equally high, so a row count has to change in all three: history has 2 in the slot, 2 in the
 * skeleton and two cards. The market entry takes all three from SHOWCASE_MARKETS.
 */
import { StyleSheet, View } from 'react-native';
import { Skel } from '@/ui/loading/Skel';
import { SKEL_CHART_H, SKEL_ROW_H } from '@/ui/loading/skeleton';
import { QText } from '@/ui/QText';
import { textLineHeight } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import { ChartExample } from './ChartExample';
import { HistoryCardExample } from './HistoryCardExample';
import { KvExample } from './KvExample';
import { MarketRowExample } from './MarketRowExample';
import { PositionCardExample } from './PositionCardExample';
import { SHOWCASE_MARKETS } from './samples';
import type { SurfaceProps } from './Surface';

/**
 * Slot, skeleton and text of the hero number all take their size from here, and the slot is one
 * line of that size high.
 */
const HERO_SIZE = 30;

/**
 * Has to stand above SURFACES, whose elements read these styles while the module loads; a const
 * read before its declaration has run throws. The chart style repeats the outer box of
 * ChartExample, where 8 of padding and a block of SKEL_CHART_H - 8 fill the height.
 */
const styles = StyleSheet.create({
  inset: { paddingHorizontal: 16 },
  chart: { height: SKEL_CHART_H, paddingHorizontal: 16, paddingTop: 8 },
});

/** What the main family loads, one of each kind. */
export const SURFACES: readonly SurfaceProps[] = [
  {
    id: 'market',
    title: 'Market rows',
    slotHeight: SKEL_ROW_H.market * SHOWCASE_MARKETS.length,
    emptyLine: 'No favorites yet',
    emptyAction: 'Browse markets',
    skeleton: <Skel.List variant="market" count={SHOWCASE_MARKETS.length} />,
    children: SHOWCASE_MARKETS.map((market) => <MarketRowExample key={market.base} {...market} />),
  },
  {
    id: 'history',
    title: 'History cards',
    slotHeight: SKEL_ROW_H.history * 2,
    emptyLine: 'No records',
    skeleton: <Skel.List variant="history" count={2} />,
    children: (
      <>
        <HistoryCardExample pair="BTC/USDC" side="Buy" time="2026-12-06 09:41:07" />
        <HistoryCardExample pair="ETH/USDC" side="Sell" time="2026-12-05 22:13:54" />
      </>
    ),
  },
  {
    id: 'kv',
    title: 'Key–value block (a low slot: one-line states)',
    slotHeight: SKEL_ROW_H.kv * 3,
    emptyLine: 'No fees yet',
    emptyAction: 'Trade',
    skeleton: <Skel.List variant="kv" count={3} style={styles.inset} />,
    children: (
      <View style={styles.inset}>
        <KvExample name="Hyperliquid fee" value="0.04180000" />
        <KvExample name="Vorlo fee" value="0.05900000" />
        <KvExample name="Realized PNL" value="+12.40000000" color={qel.up} />
      </View>
    ),
  },
  {
    id: 'position',
    title: 'Position card',
    slotHeight: SKEL_ROW_H.position,
    emptyLine: 'No open positions',
    emptyAction: 'Trade',
    skeleton: <Skel.Row variant="position" />,
    children: <PositionCardExample />,
  },
  {
    id: 'hero',
    title: 'Hero number (a low slot)',
    slotHeight: textLineHeight(HERO_SIZE),
    emptyLine: 'No balance yet',
    emptyAction: 'Deposit',
    skeleton: <Skel.Text chars={8} size={HERO_SIZE} x={16} style={styles.inset} />,
    children: (
      <QText size={HERO_SIZE} weight="semi" style={styles.inset}>
        12,480.52
      </QText>
    ),
  },
  {
    id: 'chart',
    title: 'Chart-sized block',
    slotHeight: SKEL_CHART_H,
    emptyLine: 'No candles at 1m yet for BTC/USDC',
    emptyAction: 'Show 5m',
    skeleton: (
      <View style={styles.chart}>
        <Skel.Block height={SKEL_CHART_H - 8} radius={8} x={16} />
      </View>
    ),
    children: <ChartExample />,
  },
];
