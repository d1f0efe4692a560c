/** Longer than any screen takes to open. A browser, for one, never tells its end. */
const MOST_MS = 500;

/** The navigation of a screen, as far as it tells how the screen opens. */
export interface Transitions {
  addListener(event: 'transitionEnd', listener: () => void): () => void;
}

/** Runs the task once the screen has opened, and in any case soon. Answers what calls it off. */
export function afterTransition(screen: Transitions | undefined, task: () => void): () => void {
  const end = () => {
    clearTimeout(limit);
    stopListening?.();
  };
  const run = () => {
    end();
    task();
  };
  const limit = setTimeout(run, MOST_MS);
  const stopListening = screen?.addListener('transitionEnd', run);
  return end;
}
