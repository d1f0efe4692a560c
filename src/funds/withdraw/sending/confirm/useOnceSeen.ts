import { useNavigation } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';
import { appState } from '@/platform/appState';
import { useScreenFocusChange } from '@/venue/screen/useScreenFocusChange';

/**
 * Answers what does something as soon as its user sees this page: at once, or when they are back.
 * Behind another app nobody reads, and the phone may end this one before that.
 */
export function useOnceSeen(): (task: () => void) => void {
  const navigation = useNavigation();
  const waiting = useRef<(() => void) | null>(null);
  const look = () => {
    const task = waiting.current;
    if (!task || !navigation.isFocused() || !appState.isActive()) return;
    waiting.current = null;
    task();
  };
  useScreenFocusChange(look);
  const comeBack = useEffectEvent(look);
  useEffect(() => appState.subscribe(() => comeBack()), []);
  return (task) => {
    waiting.current = task;
    look();
  };
}
