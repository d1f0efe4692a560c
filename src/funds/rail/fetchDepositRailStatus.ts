import type { DepositRailStatus as DepositRailBody } from '@contract/backend';
import { api } from '@/core/backend/api';
import { isRecord } from '@/lib/record';
import { PREVIEW } from '@/settings/auth';
import { BRIDGE_MIN_USDC_BASE_UNITS } from '@/signing/documents/depositPermit';

export type { DepositRailBody };

/** The deposit minimum until the backend has named one. */
export const DEPOSIT_SWEEP_FLOOR_USDC = BRIDGE_MIN_USDC_BASE_UNITS / 1e6;

/** Whether the backend watches the deposit addresses, and on what terms. */
export interface DepositRailStatus {
  caughtUp: boolean;
  sweepFloorUsd?: string;
  /** USDC can also come from, and go to, other accounts of the venue. */
  hlTransfersEnabled?: boolean;
  /** The answer as it came, a new record each time. Absent after a failure. */
  body?: DepositRailBody;
  /** For `loadFailureKind`. */
  failure?: unknown;
}

const PREVIEW_BODY: DepositRailBody = {
  caughtUp: true,
  minDepositUsd: String(DEPOSIT_SWEEP_FLOOR_USDC),
  hlTransfersEnabled: false,
  fiatOnramp: { enabled: true },
};

/** Never fails: without an answer nobody knows that the address is watched. */
export async function fetchDepositRailStatus(): Promise<DepositRailStatus> {
  if (PREVIEW) return statusOf({ ...PREVIEW_BODY });
  try {
    const { data, response } = await api.GET('/v1/deposit/rail-status');
    return isRecord(data)
      ? statusOf(data)
      : { caughtUp: false, failure: { status: response.status } };
  } catch (failure) {
    return { caughtUp: false, failure: failure ?? { kind: 'unknown' } };
  }
}

const statusOf = (body: DepositRailBody): DepositRailStatus => ({
  caughtUp: body.caughtUp === true,
  sweepFloorUsd: body.minDepositUsd,
  hlTransfersEnabled: body.hlTransfersEnabled === true,
  body,
});
