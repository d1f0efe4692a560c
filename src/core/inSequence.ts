export type InSequence = <Result>(task: () => Promise<Result>) => Promise<Result>;

/** Makes a lock that waits: each task runs when all earlier ones have ended, well or not. */
export function createSequence(): InSequence {
  let last: Promise<unknown> = Promise.resolve();
  return (task) => {
    const run = last.then(task);
    last = run.catch(() => {});
    return run;
  };
}
