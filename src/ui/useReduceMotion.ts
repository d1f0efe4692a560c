/*
 * Serves one module-wide copy of the system's setting to the components that use the hook. The
 * first subscription asks for it and adds one system listener, which is never removed.
 */
import { useSyncExternalStore } from 'react';
import { AccessibilityInfo } from 'react-native';
import { createListeners } from '@/lib/listeners';

let isReduced = false;
let isAsked = false;
const listeners = createListeners();

/** The system's setting as it is now; false until the system has answered. */
export function useReduceMotion(): boolean {
  return useSyncExternalStore(subscribe, () => isReduced);
}

function subscribe(listener: () => void) {
  const stopListening = listeners.subscribe(listener);
  askOnce();
  return stopListening;
}

function askOnce() {
  if (isAsked) return;
  isAsked = true;
  AccessibilityInfo.addEventListener('reduceMotionChanged', change);
  // A failed question leaves the value as it was; a later change event can still set it.
  AccessibilityInfo.isReduceMotionEnabled().then(change, () => {});
}

function change(answer: unknown) {
  if ((answer === true) === isReduced) return;
  isReduced = answer === true;
  listeners.tell();
}
