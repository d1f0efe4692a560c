import { checksumAddress } from '@/lib/checksumAddress';
import { ARBITRUM_EXPLORER_ORIGIN } from '@/settings/hosts';
import { POSTURE } from '@/settings/posture';
import { PERMIT_CHAIN } from '@/signing/documents/depositPermit';

/** The only token that is credited. */
export const USDC_CONTRACT = checksumAddress(PERMIT_CHAIN[POSTURE.network].usdc);

/** What people compare with what their exchange shows. */
export const USDC_CONTRACT_SUFFIX = USDC_CONTRACT.slice(-5);

/** Null in a build that names no explorer. */
export const USDC_CONTRACT_EXPLORER_URL = ARBITRUM_EXPLORER_ORIGIN
  ? `${ARBITRUM_EXPLORER_ORIGIN}/address/${USDC_CONTRACT}`
  : null;
