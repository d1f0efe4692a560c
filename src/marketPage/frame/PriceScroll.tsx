import { useEffect, useEffectEvent, useRef, useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { SEGMENT_ROW_HEIGHT_PX, SegmentRow } from './SegmentRow';

/** Scrolled so far, the large price is out of sight. */
const PRICE_GONE_PX = 150;
/** A little less brings it back: a thumb that rests on the edge must not make it flicker. */
const PRICE_BACK_PX = 130;
/** A page opened by a link has its full height by then. */
const SEGMENT_JUMP_DELAY_MS = 900;

interface PriceScrollProps {
  /** Price and chart. */
  head: ReactNode;
  segments: readonly string[];
  active: number;
  onSegment: (index: number) => void;
  /** The chosen segment. */
  children: ReactNode;
  /** A finger on a drawing keeps the page from scrolling. */
  isHeld: boolean;
  /** The segment that a link asks for, until it was scrolled to. */
  asked?: string;
  onShown?: () => void;
  /** Tells how the shown state follows from the one before. */
  onPriceGone: (next: (wasGone: boolean) => boolean) => void;
}

/** The main tab of a market's page. The row of segments stays in view when all above it has gone. */
export function PriceScroll({
  head,
  segments,
  active,
  onSegment,
  children,
  isHeld,
  asked,
  onShown,
  onPriceGone,
}: PriceScrollProps) {
  const scroller = useRef<ScrollView>(null);
  const headHeight = useRef(0);
  const [height, setHeight] = useState(0);
  const showSegment = useEffectEvent(() => {
    scroller.current?.scrollTo({ y: headHeight.current, animated: false });
    onShown?.();
  });
  useEffect(() => {
    if (!asked) return undefined;
    const jump = setTimeout(() => showSegment(), SEGMENT_JUMP_DELAY_MS);
    return () => clearTimeout(jump);
  }, [asked]);

  return (
    <ScrollView
      ref={scroller}
      scrollEnabled={!isHeld}
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      showsVerticalScrollIndicator={false}
      stickyHeaderIndices={[1]}
      scrollEventThrottle={32}
      onScroll={({ nativeEvent }) => {
        const { y } = nativeEvent.contentOffset;
        onPriceGone((wasGone) => y > (wasGone ? PRICE_BACK_PX : PRICE_GONE_PX));
      }}
    >
      <View
        onLayout={({ nativeEvent }) => {
          headHeight.current = nativeEvent.layout.height;
        }}
      >
        {head}
      </View>
      <SegmentRow labels={segments} active={active} onSelect={onSegment} />
      {/* As high as the room below the row: a shorter segment would move the row under the thumb. */}
      <View style={[styles.segment, { minHeight: height - SEGMENT_ROW_HEIGHT_PX }]}>
        {children}
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  segment: { paddingHorizontal: 16, paddingBottom: 16 },
});
