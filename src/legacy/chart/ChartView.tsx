import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { TIMEFRAMES } from '@/lib/timeframes';
import { PageFrame } from '@/platform/PageFrame';
import type { PageCalls } from '@/platform/PageFrame.types';
import { Touchable } from '@/ui/controls/Touchable';
import { useHasOpened } from '@/ui/frame/useHasOpened';
import { Text } from '@/ui/Text';
import { colors, radii, spacing } from '@/ui/tokens';
import { useHlCandles } from '@/venue/candles/useHlCandles';
import { ErrorState } from '../kit/ErrorState';
import { fmtCoinPrice } from '../prices/coinPrice';
import { useSzDecimals } from '../prices/useSzDecimals';
import { chartData, hasEntryMarker, type ChartRisk } from './chartData';
import { parseChartMessage, type CrossReadout } from './chartMessage';
import { PAGE_CALLS } from './chartPage';
import { loadChartPage } from './loadChartPage';
import { useCrosshairTouches } from './useCrosshairTouches';

interface ChartViewProps {
  symbol: string;
  risk?: ChartRisk | null;
  /** Address of a picture to pin at the entry price. */
  entryAvatar?: string | null;
  /** Without timeframes, and without room for the figures while there are none. */
  minimal?: boolean;
}

const CANDLES = 120;
/** Fewer, and wider: the picture needs room. */
const CANDLES_WITH_MARKER = 90;

/** The candles of a market, drawn by a page of its own. */
export function ChartView({ symbol, risk, entryAvatar, minimal = false }: ChartViewProps) {
  const [timeframe, setTimeframe] = useState<(typeof TIMEFRAMES)[number]>('15m');
  const [readout, setReadout] = useState<CrossReadout | null>(null);
  const szDecimals = useSzDecimals(symbol);
  const count = hasEntryMarker({ risk, entryAvatar }) ? CANDLES_WITH_MARKER : CANDLES;
  const { candles, loading, error } = useHlCandles(symbol, timeframe, count);

  const { html, retry } = useChartPage();
  const page = useRef<PageCalls>(null);
  /** How often the page has said so: a phone short of memory loads it anew. */
  const [timesReady, setTimesReady] = useState(0);
  const data = chartData({ candles, szDecimals, risk, entryAvatar });
  const dataText = JSON.stringify(data);
  const draw = useEffectEvent(() => page.current?.call(PAGE_CALLS.set, data));
  useEffect(() => {
    if (timesReady > 0) draw();
  }, [timesReady, dataText]);

  function hear(text: string) {
    const message = parseChartMessage(text);
    if (message?.type === 'ready') setTimesReady((times) => times + 1);
    if (message?.type === 'cross') setReadout(message.readout);
  }
  const touches = useCrosshairTouches((place) => {
    if (place) return page.current?.call(PAGE_CALLS.cross, tenths(place.x), tenths(place.y));
    page.current?.call(PAGE_CALLS.clearCross);
    setReadout(null);
  });

  return (
    <View style={styles.chart}>
      {!minimal && (
        <View style={styles.chips}>
          {TIMEFRAMES.map((one) => (
            <Touchable
              key={one}
              role="button"
              aria-selected={one === timeframe}
              hitSlop={6}
              onPress={() => setTimeframe(one)}
              style={[styles.chip, one === timeframe && styles.current]}
            >
              <Text
                variant="monoCaption"
                color={one === timeframe ? colors.text.primary : undefined}
              >
                {one}
              </Text>
            </Touchable>
          ))}
        </View>
      )}
      {(readout || !minimal) && (
        <View style={styles.readout}>
          {readout &&
            (['o', 'h', 'l', 'c'] as const).map((name) => (
              <Text key={name} variant="monoCaption" color={colors.text.secondary}>
                {name.toUpperCase()} {fmtCoinPrice(readout[name], szDecimals)}
              </Text>
            ))}
        </View>
      )}
      <View style={styles.frame}>
        {html !== null && (
          <PageFrame ref={page} html={html} label={`Chart of ${symbol}`} onMessage={hear} />
        )}
        <View {...touches} testID="chart-touches" style={styles.touches} />
        {retry && (
          <View style={styles.failure}>
            <ErrorState message="The chart didn't load — try again." onRetry={retry} />
          </View>
        )}
        {!retry && candles.length === 0 && !loading && (
          <Text color={colors.text.secondary} style={styles.note}>
            {error ? "Candles didn't load yet." : `No candles for ${symbol} yet.`}
          </Text>
        )}
      </View>
    </View>
  );
}

const tenths = (value: number): number => Math.round(value * 10) / 10;

interface ChartPage {
  /** Null while the screen around the chart opens, and while the page's code is on its way. */
  html: string | null;
  /** There when that could not be loaded. */
  retry?: () => Promise<void>;
}

function useChartPage(): ChartPage {
  const hasOpened = useHasOpened();
  const [html, setHtml] = useState<string | null>(null);
  const [hasFailed, setHasFailed] = useState(false);
  const load = useCallback(() => loadChartPage().then(setHtml, () => setHasFailed(true)), []);
  useEffect(() => void load(), [load]);
  return { html: hasOpened ? html : null, retry: hasFailed && html === null ? load : undefined };
}

const styles = StyleSheet.create({
  chart: { gap: spacing.sm },
  chips: { flexDirection: 'row', gap: spacing.xs },
  chip: {
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    borderRadius: radii.pill,
  },
  current: { backgroundColor: colors.bg.raised },
  // Four prices of BTC just fit on a small phone.
  readout: { flexDirection: 'row', justifyContent: 'space-between', minHeight: 18 },
  frame: {
    height: 280,
    borderRadius: radii.button,
    overflow: 'hidden',
    backgroundColor: colors.bg.base,
  },
  touches: { position: 'absolute', inset: 0 },
  failure: { position: 'absolute', inset: 0, justifyContent: 'center' },
  note: { position: 'absolute', alignSelf: 'center', top: '45%', pointerEvents: 'none' },
});
