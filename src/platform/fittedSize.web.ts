/** A browser fits no text. */
export const fittedSize = (size: number, _scale: number): number => size;
