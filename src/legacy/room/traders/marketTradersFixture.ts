import type { MarketTrader, MarketTraders } from '@contract/backend';
import { fnv1a } from '@/lib/fnv1a';
import { LEADER_WALLETS } from '../../leaders/builtIn/leaderWallets';

type Named = keyof typeof LEADER_WALLETS;
const NAMED: readonly Named[] = [
  'north_ridge',
  'quiet_tide',
  'slow_ferry',
  'long_road_to_harbour',
  'copperleaf',
];
/** Made up, as the named ones are. */
const UNNAMED = [
  '0x1c07f2be95d4a8360ef19b27c5a3d8416e0b9f52',
  '0x7be3a96104dc5f28b1907ac6e4d23f580a9c61d7',
  '0x42d80c1fa7695be3d02c8f14b6a7e95d301c8b6a',
  '0xd95a3e70c8b1462f9ed40b75a13c6f82e7095bd4',
  '0x08fb61c2d37e9a45b0c18d6ef5297a03c4be8d19',
  '0xa36c9d05e4f71b28d5907ce8b34a16f20d85e7c3',
  '0x5e1740bd9c2a86f37be5d10489c6f3a27d0b41e8',
  '0xf0829a4c6db35e17c9f2084ab6d71e35c80f5a96',
  '0x61bd37f8e20a5c94d71be306f8c45a92b07de14f',
];

const LEVERAGES = [3, 5, 8, 10, 20];
const LATEST = Date.UTC(2026, 5, 11, 6);
const MINUTE_MS = 60_000;
/** For a market without a price. */
const SAMPLE_PRICE = 100;
/** In USDC. */
const FLOOR = 5000;

/** The traders of a market in a preview build: the same for one symbol and price. */
export function marketTradersFixture(symbol: string, price: number): MarketTraders {
  const base = price > 0 ? price : SAMPLE_PRICE;
  const named = NAMED.map((handle) => ({ wallet: LEADER_WALLETS[handle], handle }));
  const unnamed = UNNAMED.map((wallet) => ({ wallet, handle: '' }));
  return {
    symbol,
    minNotional: String(FLOOR),
    traders: [...named, ...unnamed].map(({ wallet, handle }, row): MarketTrader => {
      const hash = fnv1a(`${symbol}:${wallet}:${row}`);
      const entry = base * (1 + ((hash % 200) - 100) / 10_000);
      const thousands = hash % 90;
      const notional = 2000 + 1000 * thousands;
      return {
        wallet,
        handle,
        claimed: handle !== '',
        eligible: notional >= FLOOR,
        side: hash % 3 === 0 ? 'short' : 'long',
        size: (notional / entry).toFixed(4),
        leverage: String(LEVERAGES[hash % LEVERAGES.length]),
        entryPrice: entry.toFixed(entry >= 1000 ? 1 : 4),
        notional: notional.toFixed(2),
        asOf: new Date(LATEST - (thousands + 1) * MINUTE_MS).toISOString(),
      };
    }),
    aggregates: { longCount: 23, shortCount: 9, longNotional: '1840000', shortNotional: '612000' },
  };
}
