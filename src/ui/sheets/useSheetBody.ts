import { useEffect } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { useSheetDrag } from './useSheetDrag';

/** For the scroll events of a sheet's body: a drag on it moves the sheet only while it is at its top. */
export function useSheetBody() {
  const { setBodyAtTop } = useSheetDrag();
  useEffect(() => {
    setBodyAtTop(true);
    return () => setBodyAtTop(true);
  }, [setBodyAtTop]);
  return ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
    setBodyAtTop(nativeEvent.contentOffset.y <= 0);
}
