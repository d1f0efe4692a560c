/**
 * After a tap has changed what stands under the thumb, a second one within this time was still meant
 * for what stood there before. Nothing that has just come may act at it.
 */
export const SECOND_TAP_MS = 500;
