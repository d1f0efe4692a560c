import { useSyncExternalStore } from 'react';
import { AccessibilityInfo } from 'react-native';

let isReduced = false;
let isAsked = false;
const listeners = new Set<() => void>();

/** The system's setting as it is now; false until the system has answered. */
export function useReduceMotion(): boolean {
  return useSyncExternalStore(subscribe, () => isReduced);
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  askOnce();
  return () => listeners.delete(listener);
}

function askOnce() {
  if (isAsked) return;
  isAsked = true;
  AccessibilityInfo.addEventListener('reduceMotionChanged', change);
  AccessibilityInfo.isReduceMotionEnabled().then(change, () => {});
}

function change(answer: unknown) {
  if ((answer === true) === isReduced) return;
  isReduced = answer === true;
  listeners.forEach((listener) => listener());
}
