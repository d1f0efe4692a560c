import { useState } from 'react';
import type { GestureResponderEvent, View } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import { clamp } from '@/lib/clamp';
import { holdBrowserBack } from '@/platform/browserTouch';
import { useStableCallback } from '@/ui/useStableCallback';
import { CHART_SHEET_COLLAPSED, isSheetDrag, staysOpen } from './sheetGeometry';

interface ChartSheetDragOptions {
  height: SharedValue<number>;
  isOpen: boolean;
  target: () => number;
  onRelease: (opens: boolean) => void;
}

/** Lets a finger pull the open sheet down, unless it holds the chart in it. */
export function useChartSheetDrag({ height, isOpen, target, onRelease }: ChartSheetDragOptions) {
  const options = {
    canDrag: useStableCallback(() => isOpen),
    target: useStableCallback(target),
    release: useStableCallback(onRelease),
  };
  const [handlers] = useState(() => createHandlers(height, options));
  return handlers;
}

interface DragHost {
  canDrag: () => boolean;
  target: () => number;
  release: (opens: boolean) => void;
}

function createHandlers(height: SharedValue<number>, host: DragHost) {
  let start = { x: 0, y: 0, height: 0 };
  let last = { y: 0, at: 0 };
  let speed = 0;
  let isDragged = false;
  let isChartHeld = false;

  const place = ({ nativeEvent }: GestureResponderEvent) => ({
    y: nativeEvent.pageY,
    at: nativeEvent.timestamp,
  });
  const end = (opens: boolean) => {
    isDragged = false;
    host.release(opens);
  };

  const touches = {
    ref: (view: View | null) => (view ? holdBrowserBack(view, () => isDragged) : undefined),
    onStartShouldSetResponderCapture({ nativeEvent }: GestureResponderEvent) {
      start = { x: nativeEvent.pageX, y: nativeEvent.pageY, height: height.get() };
      return false;
    },
    onMoveShouldSetResponderCapture: ({ nativeEvent }: GestureResponderEvent) =>
      host.canDrag() &&
      !isChartHeld &&
      nativeEvent.touches.length === 1 &&
      isSheetDrag(nativeEvent.pageX - start.x, nativeEvent.pageY - start.y),
    onResponderGrant(event: GestureResponderEvent) {
      isDragged = true;
      speed = 0;
      last = place(event);
    },
    onResponderMove(event: GestureResponderEvent) {
      const now = place(event);
      if (now.at > last.at) speed = (now.y - last.y) / (now.at - last.at);
      last = now;
      const wanted = start.height - (now.y - start.y);
      height.set(clamp(wanted, CHART_SHEET_COLLAPSED, host.target()));
    },
    onResponderTerminationRequest: () => false,
    onResponderRelease: () => end(staysOpen(height.get(), host.target(), speed)),
    onResponderTerminate: () => end(true),
  };
  return {
    touches,
    onChartHeld(isHeld: boolean) {
      isChartHeld = isHeld;
    },
  };
}
