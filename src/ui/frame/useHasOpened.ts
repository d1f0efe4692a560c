import { NavigationContext } from 'expo-router/react-navigation';
import { useContext, useEffect, useState } from 'react';
import { afterTransition, type Transitions } from '@/platform/afterTransition';

/** False while the screen slides in: what costs much waits for it. */
export function useHasOpened(): boolean {
  const navigation = useContext(NavigationContext) as Transitions | undefined;
  const [hasOpened, setHasOpened] = useState(false);
  useEffect(() => afterTransition(navigation, () => setHasOpened(true)), [navigation]);
  return hasOpened;
}
