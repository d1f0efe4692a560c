import { SLOT_DENSE_BELOW } from '@/ui/loading/slotSizes';
import { textLineHeight } from '@/ui/textSize';

/** Rows of a list on Home. */
export const HOME_WIDGET_ROWS = 10;
export const HOME_ROW_H = 16 + textLineHeight(14) + textLineHeight(10);
export const HOME_VIEW_MORE_H = 20 + textLineHeight(13);
/** High enough for a line and a button below each other. */
export const HOME_FAVORITES_MIN_H = SLOT_DENSE_BELOW + 8;

/** Skeleton, failure and rows take the same room. */
export const homeWidgetBodyHeight = (rows: number): number => rows * HOME_ROW_H + HOME_VIEW_MORE_H;
