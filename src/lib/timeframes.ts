/** Length of a bar in seconds, by the app's name for the timeframe. A month counts 30 days. */
export const TF_SECONDS = {
  '1m': 60,
  '3m': 180,
  '5m': 300,
  '15m': 900,
  '30m': 1800,
  '1h': 3600,
  '2h': 7200,
  '4h': 14_400,
  '8h': 28_800,
  '12h': 43_200,
  '1D': 86_400,
  '3D': 259_200,
  '1w': 604_800,
  '1M': 2_592_000,
} as const;

export type Timeframe = keyof typeof TF_SECONDS;

/** The quick picks of a small chart. */
export const TIMEFRAMES = ['1m', '5m', '15m', '1h', '4h', '1D'] as const satisfies Timeframe[];

/** The name of a timeframe on the wire, where days are written small. */
export function hlCandleInterval(timeframe: Timeframe): string {
  return timeframe.replace('D', 'd');
}
