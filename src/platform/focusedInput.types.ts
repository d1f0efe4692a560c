/** The edges of the text box that is being typed into, in points from the window's top. */
export interface FocusedInput {
  top: number;
  bottom: number;
  /** Of the whole window, also where a keyboard covers it. */
  windowHeight: number;
}

/** Calls back with it; never, where nothing is being typed into. */
export type MeasureFocusedInput = (onMeasured: (input: FocusedInput) => void) => void;
