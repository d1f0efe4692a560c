const SCRIM_OPACITY = 0.55;
/** What a drag over the whole height leaves of the scrim. */
const SCRIM_LEFT = 0.15;

/** Lengths in points. */
export interface SheetPlace {
  /** From 0 (closed) to 1 (open). */
  progress: number;
  /** How far the finger has pulled the panel down. */
  drag: number;
  /** Of the panel. */
  height: number;
  /** How far the keyboard pushes the panel up. */
  lift: number;
}

// All run on the animation thread, for every frame.

/** The panel's distance below the foot of the window; negative above a keyboard. */
export function sheetOffset({ progress, drag, height, lift }: SheetPlace): number {
  'worklet';
  // Over a keyboard the panel has further to go until it is out of sight.
  return (1 - progress) * (height + lift) + drag - lift;
}

export function scrimOpacity({ progress, drag, height }: Omit<SheetPlace, 'lift'>): number {
  'worklet';
  const pulled = Math.min(1, drag / Math.max(1, height));
  return SCRIM_OPACITY * progress * (1 - pulled * (1 - SCRIM_LEFT));
}

/** The box that is being typed into, in a panel at rest. */
export interface FocusedBox {
  /** Between the box, its error included, and the panel's foot. */
  below: number;
  /** How far the panel can rise within the window. */
  most: number;
}

/**
 * A panel rises by the whole keyboard. One that has no room for that stops under the window's top,
 * but never so early that the box stays covered.
 */
export function liftAboveKeyboard(keyboard: number, box: FocusedBox | null): number {
  'worklet';
  if (!box || keyboard <= box.most) return keyboard;
  return Math.max(box.most, keyboard - box.below);
}
