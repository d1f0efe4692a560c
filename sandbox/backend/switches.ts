import type { BuilderFee, DepositRailStatus } from '@contract/backend';
import type { Addr } from '@contract/notation';
import type { World } from '../world';

/** The run-time switches, and what the user pays. The control port changes any of it. */
export function builderFeeOf(world: World, wallet: Addr | null): BuilderFee {
  const { address, feeTenthsBps } = world.options.builder;
  const approved = wallet ? world.venue.builderFee(wallet, address) : null;
  const fee: BuilderFee = {
    status: approved !== null && approved >= feeTenthsBps ? 'approved' : 'none',
    orderBuilder: { address, feeTenthsBps },
    feeSchedule: { feeTenthsBps, discountApplied: false },
    hlMasterReferralCode: 'VORLO',
    spotEnabled: true,
    earnEnabled: false,
    unifiedNewUsers: false,
    unifiedExistingPrompt: false,
    takerVolumeEnabled: false,
  };
  const { caughtUp, minDepositUsd, hlTransfersEnabled, fiatOnramp, ...flags } = world.flags;
  return { ...fee, ...flags };
}

/** Whether money can come in, and from how much on. */
export function railStatusOf({ flags }: World): DepositRailStatus {
  return {
    caughtUp: flags.caughtUp ?? true,
    minDepositUsd: flags.minDepositUsd ?? '5',
    hlTransfersEnabled: flags.hlTransfersEnabled ?? true,
    fiatOnramp: { enabled: true, ...flags.fiatOnramp },
  };
}
