import { ARBITRUM_EXPLORER_ORIGIN, HL_HOSTS } from '@/settings/hosts';
import { POSTURE } from '@/settings/posture';

/** Whose explorer shows the transaction: the venue's or Arbitrum's. */
export type ExplorerKind = 'hl' | 'arbitrum';

/** The page of a transaction on the build's network; null where there is none to show. */
export function explorerTxUrl(kind: ExplorerKind, hash: unknown): string | null {
  const site = kind === 'hl' ? HL_HOSTS[POSTURE.network].explorerUi : ARBITRUM_EXPLORER_ORIGIN;
  // A path alone comes from a build that names no explorer.
  return isVerifiableTxHash(hash) && site.startsWith('http') ? `${site}/tx/${hash}` : null;
}

/** The venue writes zeros where there is no transaction. */
export const isVerifiableTxHash = (hash: unknown): hash is string =>
  typeof hash === 'string' && /^0x(?!0{64}$)[0-9a-fA-F]{64}$/.test(hash);
