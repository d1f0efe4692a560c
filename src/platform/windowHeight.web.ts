import { useSyncExternalStore } from 'react';
import type { UseWindowHeight } from './windowHeight.types';

/** The library's own measure leaves out what a phone's keyboard covers. */
export const useWindowHeight: UseWindowHeight = () =>
  useSyncExternalStore(onResize, () => window.innerHeight);

function onResize(tell: () => void) {
  window.addEventListener('resize', tell);
  return () => window.removeEventListener('resize', tell);
}
