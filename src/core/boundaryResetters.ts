type Resetter = () => void;

const resetters = new Set<Resetter>();
const identityResetters = new Set<Resetter>();

/** For state that must not outlive a sign-out or a change of account. Called once, at start. */
export function registerAuthBoundaryResetter(reset: Resetter): void {
  resetters.add(reset);
}

/** For state bound to who is signed in, such as pending intents. Called once, at start. */
export function registerAuthBoundaryIdentityResetter(reset: Resetter): void {
  identityResetters.add(reset);
}

export const runAuthBoundaryResetters = (): void => runAll(resetters);
export const runAuthBoundaryIdentityResetters = (): void => runAll(identityResetters);

function runAll(registered: ReadonlySet<Resetter>): void {
  for (const reset of registered) {
    try {
      reset();
    } catch {
      // The others still run: what they leave behind would be shown to the next user.
    }
  }
}
