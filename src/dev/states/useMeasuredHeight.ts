import { useCallback, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';

/** In points; null before the first layout. A place that has given itself up keeps its last height. */
export function useMeasuredHeight() {
  const [height, setHeight] = useState<number | null>(null);
  const measure = useCallback(({ nativeEvent }: LayoutChangeEvent) => {
    const measured = Math.round(nativeEvent.layout.height * 10) / 10;
    if (measured > 0) setHeight(measured);
  }, []);
  return [height, measure] as const;
}
