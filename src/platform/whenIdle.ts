/** Runs the task once the app has nothing else to do. Answers what calls it off. */
export function whenIdle(task: () => void): () => void {
  const id = requestIdleCallback(task);
  return () => cancelIdleCallback(id);
}
