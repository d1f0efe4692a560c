import type { DepositPermit } from '@contract/backend';
import { api } from '@/core/backend/api';
import { sureSleep } from '@/core/timers/sureSleep';
import { clock } from '@/platform/clock';
import { PREVIEW } from '@/settings/auth';
import { assertSigningAllowed, POSTURE } from '@/settings/posture';
import {
  PERMIT_CHAIN,
  PERMIT_DOMAIN_VERSION,
  usdcBaseUnits,
} from '@/signing/documents/depositPermit';
import { buildPermitTypedData, ZERO_ADDRESS } from '@/signing/documents/typedDocuments';
import { permitTime } from './permitTime';

/** Between two looks at a deposit. Most arrive within seconds, the last after three minutes. */
export const DEPOSIT_CREDIT_POLL_DELAYS_MS: readonly number[] = [
  2000,
  2000,
  3000,
  5000,
  ...Array<number>(24).fill(8000),
];

const PREVIEW_PERMIT_LASTS_S = 1800;

interface PreparedDeposit extends DepositPermit {
  /** By which the permit is judged. */
  nowMs?: number;
}

/**
 * The permit for USDC that a purchase has delivered; null when the backend refuses. Whoever signs
 * it has it checked first, by `validatePermitTypedData`.
 */
export async function prepareDeposit(
  amountUsd: number,
  owner: string = ZERO_ADDRESS,
  onrampOrderId?: string,
): Promise<PreparedDeposit | null> {
  assertSigningAllowed('a deposit permit');
  if (PREVIEW) return previewPermit(amountUsd, owner);
  const body = { amountUsd, ...(onrampOrderId !== undefined && { onrampOrderId }) };
  const { data, response } = await api.POST('/v1/deposit/prepare', { body });
  if (!data) return null;
  return { depositId: data.depositId, typedData: data.typedData, nowMs: permitTime(response) };
}

/** Whether the deposit has reached the account. False also when the waiting was given up. */
export async function pollDepositCredited(
  depositId: string,
  delaysMs = DEPOSIT_CREDIT_POLL_DELAYS_MS,
  sleep: (ms: number) => Promise<void> = sureSleep,
): Promise<boolean> {
  if (PREVIEW) return true;
  const params = { path: { depositId } };
  for (let reads = 0; ; reads++) {
    const { data } = await api.GET('/v1/deposit/{depositId}', { params });
    if (data?.status === 'credited') return true;
    const delayMs = delaysMs[reads];
    if (data?.status === 'failed' || delayMs === undefined) return false;
    await sleep(delayMs);
  }
}

function previewPermit(amountUsd: number, owner: string): DepositPermit {
  const { chainId, usdc, bridge2 } = PERMIT_CHAIN[POSTURE.network];
  const typedData = buildPermitTypedData({
    chainId,
    usdc,
    name: POSTURE.network === 'mainnet' ? 'USD Coin' : 'USDC',
    version: PERMIT_DOMAIN_VERSION,
    owner,
    spender: bridge2,
    value: usdcBaseUnits(amountUsd),
    nonce: '0',
    deadline: String(Math.floor(clock.now() / 1000) + PREVIEW_PERMIT_LASTS_S),
  });
  return { depositId: `dev-${Math.round(amountUsd)}`, typedData };
}
