import { useSyncExternalStore } from 'react';
import { isServerAnswered, subscribeServerAnswers } from './serverAnswers';

/** Whether the list on screen was answered for whoever is signed in: only then does empty mean none. */
export const useServerAnswered = (list: 'positions' | 'orders'): boolean =>
  useSyncExternalStore(subscribeServerAnswers, () => isServerAnswered(list));
