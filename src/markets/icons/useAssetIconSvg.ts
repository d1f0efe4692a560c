import { useEffect, useSyncExternalStore } from 'react';
import { ICON_UNLISTED, type AssetIconState } from './assetIconState';
import { ensureAssetIcon, peekAssetIconState, subscribeAssetIconHost } from './iconHost';

/** The drawing that the product site has for an asset. Without a name nothing is asked for. */
export function useAssetIconSvg(asset: string | null): AssetIconState {
  const name = asset?.toUpperCase();
  useEffect(() => {
    if (name) void ensureAssetIcon(name);
  }, [name]);
  return useSyncExternalStore(subscribeAssetIconHost, () =>
    name ? peekAssetIconState(name) : ICON_UNLISTED,
  );
}
