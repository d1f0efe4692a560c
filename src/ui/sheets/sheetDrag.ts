/** Height of the zone at the panel's top from which a drag may always start. */
export const SHEET_GRAB_ZONE_PX = 56;
/** Downward travel that a move must exceed before it can become a drag. */
export const SHEET_DRAG_SLOP_PX = 6;
/** Part of the panel's height that a drag must reach to dismiss. */
export const SHEET_DISMISS_FRACTION = 0.28;
/** Downward release speed, in points per millisecond, that dismisses whatever the distance. */
export const SHEET_DISMISS_VELOCITY = 0.9;

/** Positions in points from the top of the window, travel since the touch began. */
export interface SheetDragInput {
  startPageY: number;
  panelTopPageY: number;
  dx: number;
  /** Positive downward, as every `dy` here. */
  dy: number;
  /** The sheet's body is scrolled to its top, or has nothing to scroll. */
  bodyAtTop: boolean;
  dragEnabled: boolean;
}

// All of these run on the animation thread too, while the finger moves.

export function shouldClaimSheetDragAtStart({
  startPageY,
  panelTopPageY,
  dragEnabled,
}: Pick<SheetDragInput, 'startPageY' | 'panelTopPageY' | 'dragEnabled'>): boolean {
  'worklet';
  const fromTop = startPageY - panelTopPageY;
  return dragEnabled && fromTop >= 0 && fromTop < SHEET_GRAB_ZONE_PX;
}

export function shouldClaimSheetDrag(input: SheetDragInput): boolean {
  'worklet';
  const { dx, dy, bodyAtTop, dragEnabled } = input;
  if (!dragEnabled || dy <= SHEET_DRAG_SLOP_PX || dy <= Math.abs(dx)) return false;
  return bodyAtTop || shouldClaimSheetDragAtStart(input);
}

/** `vy` in points per millisecond. */
export function shouldDismissSheet(release: {
  dy: number;
  vy: number;
  sheetHeightPx: number;
}): boolean {
  'worklet';
  const { dy, vy, sheetHeightPx } = release;
  if (dy <= 0) return false;
  if (vy >= SHEET_DISMISS_VELOCITY) return true;
  return sheetHeightPx > 0 && dy / sheetHeightPx >= SHEET_DISMISS_FRACTION;
}

/** The panel is never pulled above its resting place. */
export function clampSheetDrag(dy: number): number {
  'worklet';
  return Math.max(0, dy);
}
