import {
  DEPOSIT_SWEEP_FLOOR_USDC,
  type DepositRailBody,
  type DepositRailStatus,
} from './fetchDepositRailStatus';

/** What a page knows of the rail. */
export interface RailView {
  caughtUp: boolean;
  minDepositUsd: string;
  hlTransfersEnabled: boolean;
  /** Before the page's own first read: what another page was answered. */
  railBody?: DepositRailBody;
  readFailure?: unknown;
}

export const openedRailView = (remembered?: DepositRailBody): RailView => ({
  caughtUp: false,
  minDepositUsd: String(DEPOSIT_SWEEP_FLOOR_USDC),
  hlTransfersEnabled: false,
  railBody: remembered,
});

/** A failed read takes all back but the minimum, which does not change from one hour to the next. */
export const railViewAfter = (before: RailView, status: DepositRailStatus): RailView => ({
  caughtUp: status.caughtUp,
  minDepositUsd: status.sweepFloorUsd || before.minDepositUsd,
  hlTransfersEnabled: status.hlTransfersEnabled === true,
  railBody: status.body,
  readFailure: status.body ? undefined : (status.failure ?? { kind: 'unknown' }),
});

/**
 * "open": the address may be shown. "behind": the rail has answered, but must catch up first.
 * "waiting": no answer yet since the page opened. "lost": the last read failed.
 */
export type RailLook = 'open' | 'waiting' | 'behind' | 'lost';

interface RailEvidence {
  ready: boolean;
  hasBody: boolean;
  hasFailed: boolean;
  /** When the page opened, another one's answer was there. */
  beganWithBody: boolean;
  /** A read of this page has been answered, now or before. */
  hasAnswered: boolean;
}

export function railLook(rail: RailEvidence): RailLook {
  if (rail.ready) return 'open';
  if (rail.hasBody) return rail.hasAnswered ? 'behind' : 'waiting';
  return rail.beganWithBody || rail.hasAnswered || rail.hasFailed ? 'lost' : 'waiting';
}
