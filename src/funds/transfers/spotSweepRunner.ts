export interface SpotSweepRequest {
  /** Less than this stays where it is. */
  minUsdc?: number;
  /** The app asks for it, not the clock. */
  appInitiated?: boolean;
  maxUsdc?: number;
  /** Whose USDC it is. By the time of the sweep somebody else may have signed in. */
  user?: string;
}

/** Gives false when it has failed before anything was sent. Never fails itself. */
export type SpotSweepRunner = (request: SpotSweepRequest) => Promise<boolean>;

let runner: SpotSweepRunner | null = null;

/** For the worker that moves spot USDC to the perpetual account; null once it has stopped. */
export function registerSpotSweepRunner(next: SpotSweepRunner | null): void {
  runner = next;
}

/** Resolves when the sweep is over. False: it has moved nothing, and another try may. */
export const requestSpotSweepNow = async (request: SpotSweepRequest = {}): Promise<boolean> =>
  runner?.(request) ?? false;
