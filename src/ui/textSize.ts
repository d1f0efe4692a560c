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

/**
 * For the marks of Vietnamese capitals: "Ẫ" is taller than its line, whose edge would cut it. A
 * margin that a text is given takes the place of this one, so it has to be 3 points less.
 */
export const markRoom = { paddingVertical: 3, marginVertical: -3 } as const;

export const textBarHeight = (size: number): number => Math.max(6, Math.round(size * 0.72));
