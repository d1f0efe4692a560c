/*
 * Shows a chart in a sheet that a tap or a drag opens from a bar at the foot of the page. One
 * shared height drives the sheet, and snap is the common end of a tap, a release and the chart's
 * own collapse button. Two states follow it: isOpen changes at once, while pane, which decides
 * whether the chart is mounted, outlives the closing motion. SheetChart holds the trade
 * subscription, so trades are read only while the chart is there.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { Touchable } from '@/ui/controls/Touchable';
import { publishTabFoot } from '@/ui/frame/pageFeet';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { useReduceMotion } from '@/ui/useReduceMotion';
import { useStableCallback } from '@/ui/useStableCallback';
import { useScreenFocusChange } from '@/venue/screen/useScreenFocusChange';
import { useHlTrades } from '@/venue/trades/useHlTrades';
import { QelChart, type QelChartProps } from '../view/QelChart';
import { CHART_SHEET_COLLAPSED, chartSheetOpenHeight, chartSheetPane } from './sheetGeometry';
import { useChartSheetDrag } from './useChartSheetDrag';

export const CHART_SHEET_BAR_HIT_SLOP = { top: 8 };
/**
 * The spring ignores the system's reduced motion setting because snap handles that itself and then
 * starts no spring.
 */
const SNAP = { stiffness: 470, damping: 44, mass: 1, reduceMotion: ReduceMotion.Never };

interface ChartSheetProps extends Pick<QelChartProps, 'coin' | 'baseLabel' | 'overlays'> {
  /** The market whose newest trade is the last price. */
  tradesSymbol: string;
  /** On the bar of the shut sheet. */
  label: string;
  onOpenFull: () => void;
  /** How high the sheet may open. It is asked each time. */
  target: () => number;
  /** The user's position. */
  entry?: ChartEntry;
  /**
   * Called as soon as the sheet starts to move, not when it has come to rest.
   */
  onOpenChange?: (isOpen: boolean) => void;
}

export interface ChartEntry {
  px: number;
  short: boolean;
}

/** A chart at the foot of a page of trading. Shut it is a bar, and reads and draws nothing. */
export function ChartSheet({ label, target, onOpenFull, onOpenChange, ...chart }: ChartSheetProps) {
  // Tells the frame how much of the foot the shut bar takes, and gives the room back when the
  // screen is no longer in front.
  useScreenFocusChange((isInFront) => publishTabFoot(isInFront ? CHART_SHEET_COLLAPSED : 0));
  const isMotionReduced = useReduceMotion();
  // Shared with the drag, so the finger and the spring move the same value without a render.
  const height = useSharedValue(CHART_SHEET_COLLAPSED);
  const [isOpen, setIsOpen] = useState(false);
  // Null once the sheet is shut and has come to rest.
  const [pane, setPane] = useState<number | null>(null);

  // Runs after a finished spring in either direction, so it must check the state: an open sheet
  // keeps its chart.
  const onRest = useStableCallback(() => {
    if (!isOpen) setPane(null);
  });
  // The target is asked once, so that the chart's pane and the sheet's height come from the same
  // answer.
  function snap(opens: boolean) {
    const wanted = target();
    setIsOpen(opens);
    // On opening the chart is mounted before the sheet rises. On closing the pane is left as it
    // is, or the chart would vanish while the sheet is still coming down.
    if (opens) setPane(chartSheetPane(wanted));
    onOpenChange?.(opens);
    const end = opens ? chartSheetOpenHeight(wanted) : CHART_SHEET_COLLAPSED;
    // No spring means no callback at its end, so the chart has to be dropped right here.
    if (isMotionReduced) {
      height.set(end);
      if (!opens) setPane(null);
      return;
    }
    height.set(
      withSpring(end, { ...SNAP, overshootClamping: true }, (isOver) => {
        'worklet';
        // False when another motion has cut this one short, in which case the sheet is not at
        // rest. The callback runs on the UI thread, and React state can only be set from the RN
        // side.
        if (isOver) scheduleOnRN(onRest);
      }),
    );
  }
  const drag = useChartSheetDrag({ height, isOpen, target, onRelease: snap });
  const size = useAnimatedStyle(() => ({ height: height.get() }));

  return (
    <Animated.View style={[styles.sheet, size]}>
      <View {...drag.touches} style={[styles.body, pane !== null && styles.clipped]}>
        <Touchable
          role="button"
          aria-label={isOpen ? 'Collapse chart' : 'Expand chart'}
          aria-expanded={isOpen}
          hitSlop={CHART_SHEET_BAR_HIT_SLOP}
          onPress={() => snap(!isOpen)}
          style={isOpen ? styles.grab : styles.bar}
        >
          {isOpen ? (
            <View style={styles.grabber} />
          ) : (
            <>
              <QText weight="med" numberOfLines={1} style={styles.label}>
                {label}
              </QText>
              <Ionicons name="chevron-up" size={18} color={qel.sub} aria-hidden />
            </>
          )}
        </Touchable>
        {pane !== null && (
          <SheetChart
            {...chart}
            paneHeightPx={pane}
            onInteracting={drag.onChartHeld}
            onExpand={onOpenFull}
            onCollapse={() => snap(false)}
          />
        )}
      </View>
    </Animated.View>
  );
}

type SheetChartProps = Pick<ChartSheetProps, 'tradesSymbol' | 'entry'> & QelChartProps;

/**
 * A component of its own because a hook cannot be called conditionally, while mounting can be.
 */
function SheetChart({ tradesSymbol, entry, ...chart }: SheetChartProps) {
  // Undefined until a trade has arrived; the chart then gets no price and the entry keeps the 'up'
  // tone.
  const [newest] = useHlTrades(tradesSymbol, 1);
  return (
    <QelChart
      {...chart}
      compact
      price={newest?.price}
      entryPx={entry?.px}
      entryTone={entry && newest && isLosing(entry, newest.price) ? 'down' : 'up'}
    />
  );
}

/**
 * A long from 100 is losing at 99, a short from 100 at 101. At exactly the entry price neither is.
 */
const isLosing = ({ px, short }: ChartEntry, last: number): boolean =>
  short ? last > px : last < px;

/**
 * The sheet's height includes its top border of 1 pixel, which is why the bar is 1 lower than the
 * collapsed sheet.
 */
const styles = StyleSheet.create({
  sheet: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    borderTopWidth: 1,
    borderTopColor: qel.input,
    backgroundColor: qel.bg,
  },
  body: { flex: 1 },
  // Not the bar alone: its touches reach out of the sheet.
  clipped: { overflow: 'hidden' },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: CHART_SHEET_COLLAPSED - 1,
    paddingHorizontal: 16,
  },
  label: { flexShrink: 1 },
  grab: { height: 24, alignItems: 'center', justifyContent: 'center' },
  grabber: { width: 36, height: 4, borderRadius: 2, backgroundColor: qel.input },
});
