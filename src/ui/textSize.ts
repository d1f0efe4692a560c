import { createContext } from 'react';

/**
 * How far texts follow the phone's own text size. Free, unless a screen whose figures stand close
 * together sets a bound; sheets and dialogs over it are free again.
 */
export const TextSizeCap = createContext<number | undefined>(undefined);

/** For dense screens. */
export const DENSE_TEXT_CAP = 1.1;

/** Of `QText`, and so of every skeleton bar that stands in for one. */
export const textLineHeight = (size: number): number => Math.round((size * 135) / 100);

export const textBarHeight = (size: number): number => Math.max(6, Math.round(size * 0.72));
