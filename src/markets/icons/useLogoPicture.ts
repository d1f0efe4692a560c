import { useEffect } from 'react';
import type { ImageSourcePropType } from 'react-native';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { baseCoin } from '@/lib/baseCoin';

type LogoPictures = Pick<typeof import('./logoPictures'), 'COIN_ICONS' | 'STOCK_ICONS'>;

const NONE: LogoPictures = { COIN_ICONS: {}, STOCK_ICONS: {} };

/** Null until they are here. They are many, so they come with the first logo and not with the app. */
const pictures = createStore<LogoPictures | null>(() => null);
let loading: Promise<void> | null = null;

function load(): Promise<void> {
  return import('./logoPictures').then(
    (loaded) => pictures.setState(loaded, true),
    () => {
      // The logos of now take another source; a later one asks again.
      pictures.setState(NONE, true);
      loading = null;
    },
  );
}

/** The picture that comes with the app; null when there is none, undefined until that is known. */
export function useLogoPicture(symbol: string): ImageSourcePropType | null | undefined {
  useEffect(() => void (loading ??= load()), []);
  const loaded = useStore(pictures);
  if (!loaded) return undefined;
  const table = symbol.includes(':') ? loaded.STOCK_ICONS : loaded.COIN_ICONS;
  const coin = baseCoin(symbol);
  return Object.hasOwn(table, coin) ? table[coin] : null;
}
