/** Runs what nobody waits for: neither a throw nor a rejection gets out of it. */
export function attempt(action: () => unknown): void {
  void finished(action);
}

/** Resolves when the action is over, well or not: at once when it is not an asynchronous one. */
export async function finished(action: () => unknown): Promise<void> {
  try {
    await action();
  } catch {
    // Whoever called has its own way to see the failure: the load's state, the action's error.
  }
}
