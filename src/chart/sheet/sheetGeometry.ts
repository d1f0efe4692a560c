import { clamp } from '@/lib/clamp';

/** The height of the shut sheet: a bar with the market's name. */
export const CHART_SHEET_COLLAPSED = 32;
/** What a page leaves free at the end of what it scrolls. */
export const CHART_SHEET_GAP = 8;
/** What of the open sheet is not the chart's pane. */
export const CHART_SHEET_CHROME = 79;
const PANE = { least: 80, most: 220 };
const OPEN_LEAST = 170;
/** Before the screen is measured. */
const OPEN_UNMEASURED = 220;
const MOST_OF_SCREEN = 0.42;
const GAP_BELOW_FORM = 6;
/** In points per millisecond: from here on the speed decides, not the place. */
const FLING_SPEED = 0.5;
const DRAG_SLOP_PX = 14;

export const chartSheetPane = (sheetHeight: number): number =>
  clamp(sheetHeight - CHART_SHEET_CHROME, PANE.least, PANE.most);

/** How high a sheet really gets that is to be so high. */
export const chartSheetOpenHeight = (sheetHeight: number): number =>
  CHART_SHEET_CHROME + chartSheetPane(sheetHeight);

export const chartSheetCeiling = (screenHeight: number): number =>
  screenHeight > 0
    ? Math.max(OPEN_LEAST, Math.round(screenHeight * MOST_OF_SCREEN))
    : OPEN_UNMEASURED;

/** The room that is left below the order form, as far as it is scrolled. */
export const chartSheetTarget = (
  screenHeight: number,
  formBottom: number,
  scrollOffset: number,
): number =>
  screenHeight > 0
    ? clamp(
        screenHeight - (formBottom - scrollOffset) - GAP_BELOW_FORM,
        OPEN_LEAST,
        chartSheetCeiling(screenHeight),
      )
    : OPEN_UNMEASURED;

/** A move down belongs to the sheet, wherever on it the finger is. All others are the chart's. */
export const isSheetDrag = (dx: number, dy: number): boolean =>
  dy > DRAG_SLOP_PX && dy > Math.abs(dx);

/**
 * Whether a sheet that was let go opens again.
 *
 * @param speed in points per millisecond, downwards
 */
export function staysOpen(height: number, target: number, speed: number): boolean {
  if (Math.abs(speed) > FLING_SPEED) return speed < 0;
  return height > (CHART_SHEET_COLLAPSED + target) / 2;
}
