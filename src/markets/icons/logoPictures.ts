import type { ImageSourcePropType } from 'react-native';

type Pictures = Readonly<Record<string, ImageSourcePropType>>;

/** Of main-dex coins, by asset. */
export const COIN_ICONS: Pictures = {};

/** Of companies and funds on builder dexes, by asset. */
export const STOCK_ICONS: Pictures = {};
