import { connection } from '../connection/connection';
import { useScreenHold } from '../screen/ScreenHoldProvider';
import { useLiveState } from '../useLive';
import { createAssetCtx, type AssetCtx } from './assetCtx';

/** What the venue tells about the market of this coin; null until it does. */
export function useHlAssetCtx(coin: string | null | undefined): AssetCtx | null {
  const hold = useScreenHold();
  const own = coin ?? '';
  return useLiveState([own, hold], () => createAssetCtx(own, { connection, hold }));
}
