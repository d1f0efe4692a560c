import { qel } from '../tokens';

/** By what a shape stands on. */
export const SKEL_FILL = { bg: qel.card, card: qel.input } as const;
/** Width of a character of a text bar, as a share of the text size. */
export const TEXT_CHAR_W = 0.58;
export const SKEL_ROW_H = { market: 55, history: 155, kv: 26, position: 222 } as const;
export const SKEL_CHART_H = 300;
export const SHIMMER_TINT = `${qel.text}06`;
/** Where motion is reduced. */
export const SHIMMER_WASH = `${qel.text}0F`;

export type SkelTone = keyof typeof SKEL_FILL;
export type SkelRowVariant = keyof typeof SKEL_ROW_H;
