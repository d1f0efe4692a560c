/*
 * Holds the made-up data that the examples share, so that tabs, rows and skeleton counts draw on
 * the same lists.
 */
import type { LoadPhase } from '@/ui/loading/loadPhase';
import type { SheetStatusLineProps } from '@/ui/sheets/SheetStatusLine';

/** In the order of the tabs. */
export const SHOWCASE_PHASES: readonly LoadPhase[] = [
  'quiet',
  'placeholder',
  'failed',
  'stale',
  'refreshing',
  'empty',
  'ready',
];

export interface SampleMarket {
  /**
   * Serves as React key and gives the logo its letter, so it must be unique and not empty.
   */
  base: string;
  name: string;
  volume: string;
  price: string;
  /**
   * Formatted by hand like the price, but rounded to cents: 182.315 becomes $182.32.
   */
  usd: string;
  pct: number;
}

export const SHOWCASE_MARKETS: readonly SampleMarket[] = [
  {
    base: 'BTC',
    name: 'Bitcoin',
    volume: '1.24B',
    price: '78,650.5',
    usd: '$78,650.50',
    pct: 1.23,
  },
  {
    base: 'ETH',
    name: 'Ethereum',
    volume: '612.4M',
    price: '3,128.44',
    usd: '$3,128.44',
    pct: -0.82,
  },
  { base: 'SOL', name: 'Solana', volume: '288.1M', price: '182.315', usd: '$182.32', pct: 4.05 },
  {
    base: 'HYPE',
    name: 'Hyperliquid',
    volume: '140.9M',
    price: '31.2240',
    usd: '$31.22',
    pct: -2.4,
  },
];

/** In points. */
export const SHOWCASE_CANDLE_HEIGHTS = [
  38, 52, 44, 61, 70, 58, 66, 83, 77, 92, 86, 104, 96, 118, 110, 131, 122, 140, 128, 150,
];

/**
 * The Record makes the compiler ask for an entry for each LoadPhase. The list of tabs has no such
 * check, so a new phase has to be added there by hand.
 */
export const SHOWCASE_SHEET_STATUS: Record<
  LoadPhase,
  Pick<SheetStatusLineProps, 'kind' | 'text'>
> = {
  quiet: { kind: 'idle' },
  ready: { kind: 'idle' },
  placeholder: { kind: 'checking' },
  refreshing: { kind: 'checking' },
  failed: { kind: 'reload' },
  stale: { kind: 'error', text: 'Reduce-only would increase the position.' },
  empty: { kind: 'info', text: 'No stops are set on this position.' },
};

/** What the buttons of a sample do. */
export const doNothing = () => {};
