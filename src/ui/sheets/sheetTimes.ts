export const SHEET_OPEN_MS = 240;
/** For screens that keep a sheet's subject alive until the sheet has left. */
export const SHEET_CLOSE_MS = 260;
/** The slide that finishes a dismissing drag. */
export const SHEET_DRAG_DISMISS_MS = 220;
/** How long a closing sheet keeps its subject, at most. */
export const HELD_SHEET_MS = SHEET_CLOSE_MS + 140;
