import {
  hintBodyFor,
  readProviderStatus,
  sameHintElement,
  type ProviderStatusElement,
  type ProviderStatusRead,
} from '../provider/providerStatus';
import type { FiatOnrampDeps } from './fiatOnrampDeps';

/** "needless": the backend knows it already, or is never told. */
export type Forwarded = 'needless' | 'recorded' | 'closed' | 'deleted' | 'failed';

interface WatchedTransaction {
  orderId: string;
  providerRef: string;
  useSandbox: boolean;
  lastHint?: ProviderStatusElement;
}

/** Reads what the provider says of a purchase, and tells the backend if that is news. */
export async function forwardStatus(
  { provider, calls, now }: Pick<FiatOnrampDeps, 'provider' | 'calls' | 'now'>,
  { orderId, providerRef, useSandbox, lastHint }: WatchedTransaction,
  isWanted: () => boolean,
): Promise<{ read: ProviderStatusRead; forwarded: Forwarded } | null> {
  const client = provider();
  if (!client) return null;
  const read = await readProviderStatus(client, providerRef, useSandbox);
  if (!isWanted()) return null;
  if (read.kind === 'none') return { read, forwarded: 'needless' };
  const body = hintBodyFor(read.element, now());
  if (!body || sameHintElement(lastHint, read.element)) return { read, forwarded: 'needless' };
  const { kind } = await calls.postHint(orderId, body);
  return isWanted() ? { read, forwarded: kind } : null;
}
