import { isSpotWireCoin } from '@/lib/venueCoin';
import type { VenueSubscription } from './subscription';

export interface VenueEndpoints {
  /** Where the network answers on which this build trades. */
  accountInfoUrl: string;
  /** Where the main network answers, whose prices every build shows. */
  marketInfoUrl: string;
}

export interface VenueRoutes {
  /** True for a spot coin in a build that trades on another network than it shows prices of. */
  spotRouted(coin: string | undefined): boolean;
  infoUrlForCoin(coin: string): string;
  /** Name and socket address of the lane on which a subscription rides. */
  route(subscription: VenueSubscription): { lane: string; url: string };
  /** The lane that carries the prices and trades of a coin. */
  marketLane(coin: string): string;
  readonly hasSpotRouting: boolean;
}

/** Carries everything that happens on the user's account. */
export const ACCOUNT_LANE = 'account';

const ACCOUNT_CHANNELS: ReadonlySet<string> = new Set([
  'orderUpdates',
  'userFills',
  'userEvents',
  'webData2',
  'notification',
  'spotState',
  'twapStates',
  'userTwapHistory',
  'userTwapSliceFills',
]);

/** At this precision a book is always wanted beside the full one, so it needs no socket of its own. */
const COMPANION_SIG_FIGS = 4;

/**
 * Market data comes from the main network, the account and its spot coins from the network of the
 * build. Where both are one, everything runs on one endpoint.
 */
export function createVenueRoutes({ accountInfoUrl, marketInfoUrl }: VenueEndpoints): VenueRoutes {
  const hasSpotRouting = accountInfoUrl !== marketInfoUrl;
  const accountSocket = socketUrl(accountInfoUrl);
  const marketSocket = socketUrl(marketInfoUrl);

  const spotRouted = (coin: string | undefined) =>
    hasSpotRouting && coin !== undefined && isSpotWireCoin(coin);

  const marketLane = (coin: string | undefined) => (spotRouted(coin) ? 'spot' : 'main');

  return {
    hasSpotRouting,
    spotRouted,
    marketLane,
    infoUrlForCoin: (coin) => (spotRouted(coin) ? accountInfoUrl : marketInfoUrl),
    route(subscription) {
      const coin = 'coin' in subscription ? subscription.coin : undefined;
      const sigFigs = 'nSigFigs' in subscription ? subscription.nSigFigs : undefined;
      const isCompanion = sigFigs === COMPANION_SIG_FIGS && !hasSpotRouting;
      if (ACCOUNT_CHANNELS.has(subscription.type) || isCompanion) {
        return { lane: ACCOUNT_LANE, url: accountSocket };
      }
      const url = spotRouted(coin) ? accountSocket : marketSocket;
      if (sigFigs === undefined) return { lane: marketLane(coin), url };
      return { lane: `${spotRouted(coin) ? 'spotbook' : 'book'}:${sigFigs}`, url };
    },
  };
}

function socketUrl(infoUrl: string): string {
  return infoUrl.replace(/^http/, 'ws').replace(/\/info$/, '/ws');
}
