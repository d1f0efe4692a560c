import { useRef, useState } from 'react';
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import {
  chartSheetCeiling,
  chartSheetOpenHeight,
  chartSheetTarget,
} from '@/chart/sheet/sheetGeometry';
import { useStableCallback } from '@/ui/useStableCallback';

/** How much of the screen the chart may take, and what has to stay free for it. */
export function useChartRoom() {
  const [screenHeight, setScreenHeight] = useState(0);
  const ticketBottom = useRef(0);
  const scrolled = useRef(0);
  return {
    onScreenLayout: ({ nativeEvent }: LayoutChangeEvent) =>
      setScreenHeight(nativeEvent.layout.height),
    onTicketLayout({ nativeEvent: { layout } }: LayoutChangeEvent) {
      ticketBottom.current = layout.y + layout.height;
    },
    onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
      scrolled.current = nativeEvent.contentOffset.y;
    },
    /** The height to open to: below the ticket, as far as the page is scrolled. */
    target: useStableCallback(() =>
      chartSheetTarget(screenHeight, ticketBottom.current, scrolled.current),
    ),
    /** Below the lists, so that every row can be scrolled clear of the open chart. */
    spacer: { height: chartSheetOpenHeight(chartSheetCeiling(screenHeight)) },
  };
}
