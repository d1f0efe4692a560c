import { finished } from '@/core/attempt';

export interface SpotSweepRequest {
  /** Less than this stays where it is. */
  minUsdc?: number;
  /** The app asks for it, not the clock. */
  appInitiated?: boolean;
  maxUsdc?: number;
  /** Whose USDC it is. By the time of the sweep somebody else may have signed in. */
  user?: string;
}

export type SpotSweepRunner = (request: SpotSweepRequest) => Promise<unknown>;

let runner: SpotSweepRunner | null = null;

/** For the worker that moves spot USDC to the perpetual account; null once it has stopped. */
export function registerSpotSweepRunner(next: SpotSweepRunner | null): void {
  runner = next;
}

/** Resolves when the sweep is over, well or not; at once when none is running. */
export const requestSpotSweepNow = (request: SpotSweepRequest = {}): Promise<void> =>
  finished(() => runner?.(request));
