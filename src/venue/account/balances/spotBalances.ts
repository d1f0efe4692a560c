import type { SpotBalance as SentBalance } from '@contract/venue';
import { isText, recordOf } from '@/lib/checks';
import { isRecord } from '@/lib/record';
import { USDC_TOKEN_INDEX, venueDecimal } from '@/lib/venueCoin';
import { visibleName } from '@/lib/visibleName';
import { isAmount, isDecimal, isIndex, unrecognized } from '../../answers';

export interface SpotUsdcBalance {
  total: number;
  /** The part that resting orders, and in a unified account positions, keep. */
  hold: number;
}

export interface SpotBalance {
  coin: string;
  /** The token's index; 0 is USDC. */
  token: number;
  total: number;
  hold: number;
  /** What it cost, in USDC; may be negative. */
  entryNtl: number;
  /** As the venue sent them. What is signed or compared comes from these, never from the numbers. */
  totalText: string;
  holdText: string;
}

/** Of a `spotClearinghouseState` answer, as all three here. Zero without a row. */
export function parseSpotUsdcBalance(answer: unknown): SpotUsdcBalance {
  const row = usdcRow(answer);
  if (!row) return { total: 0, hold: 0 };
  const total = venueDecimal(row.total);
  const hold = venueDecimal(row.hold);
  if (total === null || hold === null) throw unreadable();
  return { total, hold };
}

export function parseSpotUsdc(answer: unknown): number {
  const row = usdcRow(answer);
  const total = row ? venueDecimal(row.total) : 0;
  if (total === null) throw unreadable();
  return total;
}

export function parseSpotBalances(answer: unknown): SpotBalance[] {
  return balancesOf(answer).flatMap((row) => {
    if (isRecord(row) && isText(row.coin) && isWithoutToken(row)) return [];
    if (!isSentBalance(row)) throw unreadable();
    const { coin, token, total, hold, entryNtl } = row;
    return [
      {
        coin: visibleName(coin),
        token,
        total: Number(total),
        hold: Number(hold),
        entryNtl: Number(entryNtl),
        totalText: total,
        holdText: hold,
      },
    ];
  });
}

const isSentBalance = recordOf<SentBalance>({
  coin: isText,
  token: isIndex,
  total: isAmount,
  hold: isAmount,
  entryNtl: isDecimal,
});

function usdcRow(answer: unknown): Record<string, unknown> | null {
  for (const row of balancesOf(answer)) {
    if (!isRecord(row)) throw unreadable();
    // Another coin without a readable token hides no USDC.
    if (row.coin === 'USDC' && typeof row.token !== 'number') throw unreadable();
    if (row.token === USDC_TOKEN_INDEX) return row;
  }
  return null;
}

function balancesOf(answer: unknown): unknown[] {
  if (!isRecord(answer) || !Array.isArray(answer.balances)) throw unreadable();
  return answer.balances;
}

/** Rows of other things than tokens. Without its index, USDC could be any token of that name. */
function isWithoutToken({ coin, token }: Record<string, unknown>): boolean {
  if (token !== undefined) return false;
  if (coin === 'USDC') throw unreadable();
  return true;
}

const unreadable = () => unrecognized('spotClearinghouseState');
