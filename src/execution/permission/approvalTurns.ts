import { currentAgentKeyBindingGeneration } from '@/signing/keys/agentKeyScope';
import { IntentSessionChangedError } from '../posting/venueErrors';

/**
 * Ticket and background may ask for the same approval at once. Side by side they would have it given
 * twice, and a second approval of a trading key costs the first. Nobody waits for those of another
 * sign-in.
 */
export function approvalTurns() {
  let queue = { generation: -1, end: Promise.resolve() };
  return {
    /** Runs the task when all earlier ones have ended. It has to look whether they did its work. */
    take<Result>(task: (generation: number) => Promise<Result>): Promise<Result> {
      const generation = currentAgentKeyBindingGeneration();
      if (queue.generation !== generation) queue = { generation, end: Promise.resolve() };
      const run = queue.end.then(() => {
        if (currentAgentKeyBindingGeneration() !== generation) {
          throw new IntentSessionChangedError();
        }
        return task(generation);
      });
      queue.end = run.then(
        () => {},
        () => {},
      );
      return run;
    },

    /** Ends with the task that is under way, however that ends. */
    async underWay(): Promise<void> {
      if (queue.generation === currentAgentKeyBindingGeneration()) await queue.end;
    },
  };
}
