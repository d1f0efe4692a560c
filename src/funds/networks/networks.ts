import { BRIDGE_MIN_USDC_BASE_UNITS } from '@/signing/documents/depositPermit';
import type { WithdrawNetwork } from '../withdraw/sending/record/withdrawIntent';
import { WITHDRAW_MIN_USDC, HL_TRANSFER_MIN_USDC } from './withdrawTerms';

export type NetworkId = WithdrawNetwork;

/** A way on which USDC reaches and leaves the account at the venue. Its texts are keys of `qel`. */
export type NetworkInfo = (typeof NETWORKS)[NetworkId];

export const NETWORKS = {
  arbitrum: {
    id: 'arbitrum',
    ticker: 'ARBITRUM',
    name: 'Arbitrum One',
    logoSymbol: 'ARB',
    depositMinUsdc: String(BRIDGE_MIN_USDC_BASE_UNITS / 1e6),
    withdrawMinUsdc: WITHDRAW_MIN_USDC,
    depositEtaKey: 'networks.arbitrumDepositEta',
    withdrawEtaKey: 'networks.arbitrumWithdrawEta',
    withdrawFeeKey: 'networks.arbitrumWithdrawFee',
    withdrawFeeCardKey: 'networks.arbitrumFeeCard',
    withdrawArrivalKey: 'networks.arbitrumArrivalCard',
  },
  hyperliquid: {
    id: 'hyperliquid',
    ticker: 'HYPERLIQUID',
    name: 'Hyperliquid',
    logoSymbol: 'HYPE',
    // The smallest amount that there is.
    depositMinUsdc: '0.000001',
    withdrawMinUsdc: HL_TRANSFER_MIN_USDC,
    depositEtaKey: 'networks.hyperliquidDepositEta',
    withdrawEtaKey: 'networks.hyperliquidWithdrawEta',
    withdrawFeeKey: 'networks.hyperliquidWithdrawFee',
    withdrawFeeCardKey: 'networks.hyperliquidFeeCard',
    withdrawArrivalKey: 'networks.hyperliquidArrivalCard',
  },
} as const;

/** @param hlTransfersEnabled by the backend's word */
export const availableNetworks = (hlTransfersEnabled: boolean): readonly NetworkInfo[] =>
  hlTransfersEnabled ? [NETWORKS.arbitrum, NETWORKS.hyperliquid] : [NETWORKS.arbitrum];

export const isWithdrawNetwork = (value: unknown): value is NetworkId =>
  value === 'arbitrum' || value === 'hyperliquid';
