import type { SweepSignOutcome } from './signPendingSweep';

type SweepSigner = () => Promise<SweepSignOutcome>;

let signer: SweepSigner | null = null;
let inFlight: Promise<SweepSignOutcome> | null = null;

/** For the worker that signs deposits; null once it has stopped. */
export function registerSweepSigner(next: SweepSigner | null): void {
  signer = next;
  inFlight = null;
}

export const hasSweepSigner = (): boolean => signer !== null;

/** Has the signature made now. All who ask while one is being made get its outcome; none fails. */
export function requestSweepSign(): Promise<SweepSignOutcome> {
  if (!signer) return Promise.resolve('none');
  inFlight ??= follow(signer);
  return inFlight;
}

function follow(sign: SweepSigner): Promise<SweepSignOutcome> {
  const request: Promise<SweepSignOutcome> = (async () => sign())()
    .catch((): SweepSignOutcome => 'failed')
    .finally(() => {
      if (inFlight === request) inFlight = null;
    });
  return request;
}
