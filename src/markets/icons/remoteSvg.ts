import { useEffect } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { ICON_LOADING, ICON_UNLISTED, iconState, type AssetIconState } from './assetIconState';
import { fetchSvgText } from './iconDownloads';

/** By address, for this run of the app. */
const drawings = createStore<ReadonlyMap<string, AssetIconState>>(() => new Map());
/** Each is asked for once. */
const asked = new Set<string>();
/** They are not shown yet. */
const arrived = new Map<string, AssetIconState>();
/** A page with hundreds of coins would be laid out anew for each of their logos. */
const SHOWN_EVERY_MS = 100;

const peekRemoteSvg = (url: string): AssetIconState => drawings.getState().get(url) ?? ICON_LOADING;

async function ensureRemoteSvg(url: string): Promise<void> {
  if (asked.has(url)) return;
  asked.add(url);
  const drawing = iconState(await fetchSvgText(url));
  if (arrived.size === 0) setTimeout(showArrived, SHOWN_EVERY_MS);
  arrived.set(url, drawing);
}

function showArrived(): void {
  drawings.setState(new Map([...drawings.getState(), ...arrived]), true);
  arrived.clear();
}

/** The drawing at an address. Without one nothing is asked for. */
export function useRemoteSvg(url: string | null): AssetIconState {
  useEffect(() => {
    if (url) void ensureRemoteSvg(url);
  }, [url]);
  return useStore(drawings, () => (url ? peekRemoteSvg(url) : ICON_UNLISTED));
}
