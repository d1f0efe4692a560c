import { dexOf } from '@/lib/venueCoin';
import { PREVIEW } from '@/settings/auth';
import { useLiveState } from '../useLive';
import { userAccount } from '../userAccount';
import { isolatedMarginOf, type IsolatedMargin } from './positions';

/** Null without an isolated position in this coin, and while none has been read. */
export function useVenueIsolatedMargin(
  user: string | null | undefined,
  coin: string | null | undefined,
): IsolatedMargin | null {
  const owner = (!PREVIEW && coin && user) || '';
  const dex = dexOf(coin ?? '') ?? '';
  const state = useLiveState([owner.toLowerCase(), dex], () => userAccount.liveDex(owner, dex));
  const position = state?.positions.find((each) => each.coin === coin);
  return position ? isolatedMarginOf(position) : null;
}
