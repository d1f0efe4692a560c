/** Of the window, the frame of the sheet included. */
export const EXPLAINER_SHEET_FRACTION = 0.92;

/** What the frame of a sheet adds to the height of its body, in points. */
export const SHEET_SHELL_VERTICAL_CHROME = 66;

export const explainerBodyHeight = (windowHeight: number): number =>
  Math.round(windowHeight * EXPLAINER_SHEET_FRACTION) - SHEET_SHELL_VERTICAL_CHROME;
