import { useNavigation } from 'expo-router';
import { useIsFocused } from 'expo-router/react-navigation';
import { useEffect } from 'react';
import { backKey } from '@/platform/backKey';

/**
 * Money is on its way: whoever left now would not learn what became of it. A page that a
 * notification has opened above this one is left as always.
 */
export function useNoWayBack(isOn: boolean): void {
  const navigation = useNavigation();
  const isInFront = useIsFocused();
  useEffect(() => navigation.setOptions({ gestureEnabled: !isOn }), [navigation, isOn]);
  useEffect(() => (isOn && isInFront ? backKey.take(() => {}) : undefined), [isOn, isInFront]);
}
