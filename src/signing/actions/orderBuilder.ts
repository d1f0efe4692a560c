import { isAddress } from '@/lib/hex';
import { PINNED_BUILDER_ADDRESS } from '@/settings/builder';
import { POSTURE } from '@/settings/posture';
import type { OrderBuilder } from './orderActions';

/** 6 bps: more than this the app neither approves nor attaches to an order. */
export const MAX_BUILDER_FEE_TENTHS_BPS = 60;
export const MAX_BUILDER_FEE_PERCENT = 0.06;

/** The builder to attach to an order, or null: an order without one goes out all the same. */
export function checkOrderBuilder(
  offered: OrderBuilder | null | undefined,
  pin = PINNED_BUILDER_ADDRESS,
  pinRequired = POSTURE.requiresBuilderPin,
): OrderBuilder | null {
  if (pinRequired && !pin) return null;
  if (!offered || !isAddress(offered.address)) return null;
  const { feeTenthsBps } = offered;
  const address = offered.address.toLowerCase();
  if (pin && address !== pin) return null;
  const feeAllowed =
    Number.isInteger(feeTenthsBps) &&
    feeTenthsBps > 0 &&
    feeTenthsBps <= MAX_BUILDER_FEE_TENTHS_BPS;
  return feeAllowed ? { address, feeTenthsBps } : null;
}

/** Said once at start: such a build trades, but earns nothing and approves no fee. */
export function reportMissingBuilderPin(): void {
  if (!POSTURE.requiresBuilderPin || PINNED_BUILDER_ADDRESS) return;
  console.error(
    '[builder] BUILDER_ADDRESS is missing or no address: all builder activity is refused.',
  );
}
