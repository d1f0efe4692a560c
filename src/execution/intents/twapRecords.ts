import { errors } from '@/i18n/en/qel/errors';
import { isOneOf, isText, recordOf, type Check } from '@/lib/checks';
import { parsedJson } from '@/lib/parsedJson';
import { keyValueStore } from '@/platform/keyValueStore';
import { readSurfaceRecords, secureRecord } from './surfaceRecords';

/** What was signed for a TWAP. */
export interface TwapTerms {
  symbol: string;
  side: 'long' | 'short';
  /** In coins, as it is signed. */
  size: string;
  szDecimals: number;
  minutes: number;
}

/** A TWAP that was sent, for as long as there is no answer. */
export interface SentTwap extends TwapTerms {
  wallet: string;
  /** On the venue's clock, as far as that is known. */
  tapAt: number;
  /** On the venue's clock: after it the venue takes the request no more. */
  expiresAfter: number;
}

const recordKeys = (wallet: string): string => `vorlo.pendingTwap.v1.${wallet.toLowerCase()}.`;

const keyOf = ({ wallet, symbol }: Pick<SentTwap, 'wallet' | 'symbol'>): string =>
  recordKeys(wallet) + symbol;

/** Has to end before the TWAP is posted: the app may end before its answer comes. */
export const persistSentTwap = (
  twap: SentTwap,
  assertSignedIn: () => void,
  store = keyValueStore,
): Promise<void> =>
  secureRecord(keyOf(twap), twap, {
    assertSignedIn,
    notSecured: errors.requestNotSecured,
    store,
  });

export const clearSentTwap = (
  twap: Pick<SentTwap, 'wallet' | 'symbol'>,
  store = keyValueStore,
): Promise<void> => store.remove(keyOf(twap)).catch(() => {});

/** What earlier runs of the app have left without an answer. */
export async function readSentTwaps(wallet: string, store = keyValueStore): Promise<SentTwap[]> {
  const { items } = await readSurfaceRecords(recordKeys(wallet), 'TWAP', decode, store);
  return items;
}

function decode(text: string, symbol: string): SentTwap | null {
  const record = parsedJson(text);
  return isSentTwap(record) && record.symbol === symbol ? record : null;
}

const isNumber: Check = Number.isFinite;

const isSentTwap = recordOf<SentTwap>({
  symbol: isText,
  side: isOneOf('long', 'short'),
  size: isText,
  szDecimals: isNumber,
  minutes: isNumber,
  wallet: isText,
  tapAt: isNumber,
  expiresAfter: isNumber,
});
