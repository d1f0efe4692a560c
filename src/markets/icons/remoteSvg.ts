import { useEffect } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { ICON_LOADING, ICON_UNLISTED, iconState, type AssetIconState } from './assetIconState';
import { fetchSvgText } from './iconDownloads';

/** By address, for this run of the app. Each is asked for once. */
const drawings = createStore<ReadonlyMap<string, AssetIconState>>(() => new Map());

const peekRemoteSvg = (url: string): AssetIconState => drawings.getState().get(url) ?? ICON_LOADING;

async function ensureRemoteSvg(url: string): Promise<void> {
  if (drawings.getState().has(url)) return;
  const settle = (state: AssetIconState) =>
    drawings.setState(new Map(drawings.getState()).set(url, state), true);
  settle(ICON_LOADING);
  settle(iconState(await fetchSvgText(url)));
}

/** The drawing at an address. Without one nothing is asked for. */
export function useRemoteSvg(url: string | null): AssetIconState {
  useEffect(() => {
    if (url) void ensureRemoteSvg(url);
  }, [url]);
  return useStore(drawings, () => (url ? peekRemoteSvg(url) : ICON_UNLISTED));
}
