import { isRecord } from '@/lib/record';

/** What a listener asks a lane for. Fields stand in the order in which the venue gets them. */
export type VenueSubscription =
  | { type: 'candle'; coin: string; interval: string }
  | { type: 'l2'; coin: string; nSigFigs?: number }
  | { type: 'l2Book' | 'bbo' | 'trades' | 'activeAssetCtx'; coin: string }
  | { type: 'allMids'; dex?: string }
  | { type: 'twapStates'; user: string; dex: string }
  | {
      type:
        | 'orderUpdates'
        | 'userFills'
        | 'spotState'
        | 'userTwapHistory'
        | 'userTwapSliceFills'
        | 'webData2'
        | 'userEvents'
        | 'notification';
      user: string;
    };

type Fields = Readonly<Record<string, unknown>>;

/** Which listeners a subscription belongs to. The key of a message that answers it is the same. */
export function keyForSub(subscription: VenueSubscription): string {
  const { type, coin, interval, dex, user }: Fields = subscription;
  switch (type) {
    case 'candle':
      return `candle:${text(coin)}:${text(interval)}`;
    case 'l2':
    case 'l2Book':
    case 'bbo':
    case 'trades':
      return `${type}:${text(coin)}`;
    case 'activeAssetCtx':
      return `ctx:${text(coin)}`;
    case 'allMids':
      return `allMids:${text(dex)}`;
    case 'orderUpdates':
    case 'spotState':
      return type; // their messages do not always name the user
    case 'userFills':
    case 'userTwapHistory':
    case 'userTwapSliceFills':
    case 'webData2':
      return `${type}:${userText(user)}`;
    case 'twapStates':
      return `twapStates:${userText(user)}:${text(dex)}`;
    default:
      return JSON.stringify(subscription);
  }
}

/** The key of the listeners that a message is for; null for those that answer no subscription. */
export function keyForMessage(channel: unknown, data: unknown): string | null {
  if (channel === 'orderUpdates' || channel === 'spotState') return channel;
  if (channel === 'trades') {
    const first: unknown = Array.isArray(data) ? data[0] : undefined;
    return isRecord(first) ? `trades:${text(first.coin)}` : null;
  }
  if (!isRecord(data)) return null;
  switch (channel) {
    case 'candle':
      return `candle:${text(data.s)}:${text(data.i)}`;
    case 'l2Book':
    case 'bbo':
      return `${channel}:${text(data.coin)}`;
    case 'activeAssetCtx':
    case 'activeSpotAssetCtx':
      return `ctx:${text(data.coin)}`;
    case 'allMids':
      return `allMids:${dexOfMids(data.mids)}`;
    case 'userFills':
    case 'userTwapHistory':
    case 'userTwapSliceFills':
    case 'webData2':
      return `${channel}:${userText(data.user)}`;
    case 'twapStates':
      return `twapStates:${userText(data.user)}:${text(data.dex)}`;
    default:
      return null;
  }
}

/** The record as the venue takes it. */
export function wireSub(subscription: VenueSubscription): Fields {
  if (subscription.type !== 'l2') return subscription;
  const { coin, nSigFigs } = subscription;
  return nSigFigs === undefined ? { type: 'l2', c: coin } : { type: 'l2', c: coin, s: nSigFigs };
}

/** The user that a subscription or a message names, in lower case; null when it names none. */
export function userNamed(record: unknown): string | null {
  return isRecord(record) && typeof record.user === 'string' ? record.user.toLowerCase() : null;
}

/** Only the coins tell: those of a builder dex are written "xyz:TSLA". */
function dexOfMids(mids: unknown): string {
  if (!isRecord(mids)) return '';
  for (const coin in mids) {
    const colon = coin.indexOf(':');
    if (colon >= 0) return coin.slice(0, colon);
  }
  return '';
}

const text = (value: unknown): string => (typeof value === 'string' ? value : '');

const userText = (value: unknown): string => text(value).toLowerCase();
