import type {
  ExchangeAction,
  ExchangeAnswer,
  InfoAnswer,
  InfoCalls,
  InfoType,
  OrderLeg,
  OrderLegStatus,
} from '@contract/venue';
import { addressOf, derivedKey } from '../keys';
import { signRequest } from './requests/signer';
import { createVenue, type VenueOptions } from './venue';

/** A quarter to one: the next full hour is near, and no candle begins here. */
export const START = Date.UTC(2026, 0, 10, 12, 45, 10, 250);
export const BUILDER = `0x${'b'.repeat(40)}`;
export const CHAIN = { hyperliquidChain: 'Testnet', signatureChainId: '0x66eee' } as const;

/** For tests: a venue with a clock to turn, and people who sign what they send. */
export function openDesk(options: Partial<VenueOptions> = {}) {
  const clock = { now: START };
  const venue = createVenue({
    seed: 1,
    network: 'testnet',
    builder: { address: BUILDER, feeTenthsBps: 50 },
    extraMarkets: 0,
    extraDexes: 0,
    startedAt: START,
    ...options,
  });

  function read<T extends InfoType>(type: T, ask: InfoCalls[T]['ask']): InfoAnswer<T> {
    return venue.info({ type, ...ask }, clock.now).body as InfoAnswer<T>;
  }

  function openTrader(name: string, kind: 'plain' | 'trader' | 'none' = 'plain') {
    const key = derivedKey(name);
    const address = addressOf(key);
    if (kind !== 'none') venue.openAccount(address, kind, clock.now);

    /** Signed with the wallet's own key, a millisecond after the last. */
    const act = (action: ExchangeAction): ExchangeAnswer => {
      const request = signRequest(action, ++clock.now, key, 'testnet');
      return venue.exchange(request, clock.now).body as ExchangeAnswer;
    };
    const order = (
      legs: OrderLeg[],
      grouping: 'na' | 'normalTpsl' | 'positionTpsl' = 'na',
    ): OrderLegStatus[] => {
      const answer = act({ type: 'order', orders: legs, grouping });
      if (answer.status !== 'ok' || answer.response.type !== 'order') {
        throw new Error(JSON.stringify(answer));
      }
      return answer.response.data.statuses;
    };
    return { key, address, act, order };
  }

  return {
    venue,
    clock,
    read,
    openTrader,
    /** Turns the clock and lets the venue tick once at its end. */
    wait(ms: number) {
      venue.tick((clock.now += ms));
    },
    jump(coin: string, mid: string) {
      venue.setMarket(coin, { mid }, ++clock.now);
    },
  };
}

/** A leg on BTC that takes what there is, unless it says otherwise. */
export const leg = (changes: Partial<OrderLeg> = {}): OrderLeg => ({
  a: 0,
  b: true,
  p: '98000',
  s: '0.01',
  r: false,
  t: { limit: { tif: 'Ioc' } },
  ...changes,
});

export const trigger = (
  tpsl: 'tp' | 'sl',
  triggerPx: string,
  changes: Partial<OrderLeg> = {},
): OrderLeg =>
  leg({ b: false, r: true, t: { trigger: { isMarket: true, triggerPx, tpsl } }, ...changes });
