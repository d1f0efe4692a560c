import { useLiveState } from '../useLive';
import { userAccount } from '../userAccount';
import type { ShownLeverage } from './assetLeverage';

/** Leverage and margin mode of a coin; nothing while there is no user or coin. */
export const useHlAssetLeverage = (
  user: string | null | undefined,
  coin: string | null | undefined,
): ShownLeverage =>
  useLiveState([user?.toLowerCase(), coin], () =>
    userAccount.liveAssetLeverage(user ?? '', coin ?? ''),
  );
