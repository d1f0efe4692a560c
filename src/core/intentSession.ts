let generation = 0;

/** Changes whenever the signed-in identity does: when it moved, somebody else may be signed in. */
export const currentIntentSessionGeneration = (): number => generation;

/**
 * Begins where a flow does, and answers what the flow asks after every wait: is it still the same
 * person? Once it was not, it never is again, even if they come back.
 */
export function sessionWatch(): () => boolean {
  const startedIn = generation;
  return () => generation === startedIn;
}

/** Called by the reset of the signed-in identity, and by nothing else. */
export function advanceIntentSession(): void {
  generation += 1;
}
