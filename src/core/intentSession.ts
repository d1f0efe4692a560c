let generation = 0;

/**
 * Changes whenever the signed-in identity does. A flow notes it at its start and compares it
 * after every wait: when it moved, somebody else may be signed in.
 */
export const currentIntentSessionGeneration = (): number => generation;

/** Called by the reset of the signed-in identity, and by nothing else. */
export function advanceIntentSession(): void {
  generation += 1;
}
