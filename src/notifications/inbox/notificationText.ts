import type { NotificationData, NotificationRecord } from '@contract/backend';
import type { KeyWithValues, Translate, ValuesOf } from '@/i18n/keys';
import { venueMessage } from '@/i18n/userMessage';
import { isVenueReason } from '@/i18n/venueReasons';
import { foundNobody } from '@/venue/orders/orderEndReasons';
import {
  bareCoin,
  coinOf,
  factReader,
  priceOf,
  fmtSignedAmount,
  type ReadFact,
  type SpotPairName,
} from './notificationFacts';

export interface NotificationText {
  title: string;
  body: string;
}

export interface TextOptions {
  spotPairName?: SpotPairName;
  /** Of a perpetual market, where it is known. */
  szDecimalsOf?: (coin: string) => number | undefined;
  /** Whether this order is known to have closed all that was left of a position. */
  hasClosed?: (oid: string) => boolean;
}

/** What a stored notification says. */
export const notificationText = (
  { type, data, title, body }: NotificationRecord,
  translate: Translate,
  options?: TextOptions,
): NotificationText => renderNotification(type, data, translate, options) ?? { title, body };

/**
 * The app's own words, in the user's language. Null when it has none for this type, or when a fact
 * that belongs into them is missing: then the backend's words are shown.
 */
export function renderNotification(
  type: string,
  data: NotificationData | undefined,
  translate: Translate,
  { spotPairName, szDecimalsOf, hasClosed }: TextOptions = {},
): NotificationText | null {
  if (!Object.hasOwn(WRITERS, type)) return null;
  const read = factReader(data);
  const [title, body] = WRITERS[type]!({
    read,
    coin: coinOf(read, spotPairName),
    px: priceOf(read, szDecimalsOf),
    isClosed: hasClosed?.(read('oid') ?? '') === true,
    side: (words) => words[read('side')?.toLowerCase() ?? ''] ?? null,
    say: translate,
    fill: (key, values) =>
      Object.values(values).includes(null) ? null : translate(key, values as never),
  });
  return title !== null && body !== null ? { title, body } : null;
}

type FilledKey = Extract<KeyWithValues<'qel'>, `qel:notif.${string}`>;

interface Facts {
  read: ReadFact;
  coin: string | null;
  px: string | null;
  /** Nothing is left of the position, by what the app knows. */
  isClosed: boolean;
  /** The word for the side that the notification names; null for a side without one. */
  side: (words: Partial<Record<string, string>>) => string | null;
  say: Translate;
  /** Null when one of the values is missing. */
  fill: <Key extends FilledKey>(
    key: Key,
    values: Record<keyof ValuesOf<'qel', Key>, string | null>,
  ) => string | null;
}

type Writer = (facts: Facts) => [title: string | null, body: string | null];

const WRITERS: Record<string, Writer> = {
  'money.reward_paid': ({ read, say, fill }) => [
    say('qel:notif.rewardPaidTitle'),
    fill('qel:notif.rewardPaidBody', { amount: read('amount') }),
  ],
  'money.referral_first_reward': ({ read, say, fill }) => [
    say('qel:notif.referralFirstRewardTitle'),
    fill('qel:notif.referralFirstRewardBody', { amount: read('amount') }),
  ],
  'money.previous_wallet_step': ({ read, say, fill }) => [
    say('qel:notif.previousWalletStepTitle'),
    fill('qel:notif.previousWalletStepBody', { amount: read('usdc') }),
  ],
  'money.deposit_detected': writeDeposit,
  'money.withdrawal_initiated': ({ read, say, fill }) => [
    say('qel:notif.withdrawalInitiatedTitle'),
    fill('qel:notif.withdrawalInitiatedBody', { amount: read('usdc') }),
  ],
  'money.withdrawal_completed': ({ read, say, fill }) => [
    say('qel:notif.withdrawalCompletedTitle'),
    read('dest')
      ? fill('qel:notif.withdrawalCompletedDestBody', { amount: read('usdc'), dest: read('dest') })
      : fill('qel:notif.withdrawalCompletedBody', { amount: read('usdc') }),
  ],
  'money.withdrawal_failed': ({ read, say, fill }) => [
    say('qel:notif.withdrawalFailedTitle'),
    fill('qel:notif.withdrawalFailedBody', { amount: read('usdc') }),
  ],

  'risk.margin_warning': ({ read, say, fill }) => [
    say('qel:notif.marginWarningTitle'),
    fill('qel:notif.marginWarningBody', { pct: read('usagePct') }),
  ],
  'risk.pnl_target': ({ read, say, fill }) => [
    say('qel:notif.pnlTargetTitle'),
    fill('qel:notif.pnlTargetBody', {
      total: fmtSignedAmount(read('total')),
      target: fmtSignedAmount(read('target')),
    }),
  ],
  'risk.liq_imminent': (facts) => [
    facts.say('qel:notif.liqImminentTitle'),
    facts.fill('qel:notif.liqImminentBody', {
      coin: facts.coin,
      side: positionSide(facts),
      pct: facts.read('pctFromLiq'),
      liqPx: facts.read('liqPx'),
    }),
  ],
  'risk.liquidated': (facts) => [
    facts.say('qel:notif.liquidatedTitle'),
    facts.fill('qel:notif.liquidatedBody', {
      coin: facts.coin,
      side: positionSide(facts),
      px: facts.px,
    }),
  ],
  'risk.adl': (facts) => [
    facts.say('qel:notif.adlTitle'),
    facts.fill('qel:notif.adlBody', { ...sizeAndPrice(facts), side: positionSide(facts) }),
  ],
  'risk.funding_anomaly': ({ coin, read, say, fill }) => [
    say('qel:notif.fundingTitle'),
    fill('qel:notif.fundingBody', { coin, rate: read('ratePct') }),
  ],

  'trade.filled': (facts) => [
    facts.say('qel:notif.filledTitle'),
    joined(
      facts.fill('qel:notif.filledBody', { ...sizeAndPrice(facts), side: fillSide(facts) }),
      closedTail(facts),
      restTail(facts),
    ),
  ],
  'trade.tp_triggered': (facts) => [
    facts.say('qel:notif.tpTriggeredTitle'),
    joined(
      facts.fill('qel:notif.tpTriggeredBody', sizeAndPrice(facts)),
      closedTail(facts),
      restTail(facts),
    ),
  ],
  'trade.sl_triggered': (facts) => [
    facts.say('qel:notif.slTriggeredTitle'),
    joined(
      facts.fill('qel:notif.slTriggeredBody', sizeAndPrice(facts)),
      closedTail(facts),
      restTail(facts),
    ),
  ],
  'trade.canceled': writeOrderEnd,
  'trade.twap_done': writeTwapEnd,
  'trade.position_closed': (facts) => [
    facts.say('qel:notif.positionClosedTitle'),
    facts.fill('qel:notif.positionClosedBody', {
      coin: facts.coin,
      side: positionSide(facts),
      pnl: fmtSignedAmount(facts.read('pnl')),
    }),
  ],

  'market.price_alert': writePriceAlert,
  'market.delisting': ({ coin, say, fill }) => [
    say('qel:notif.delistTitle'),
    fill('qel:notif.delistBody', { coin }),
  ],
  'market.sharp_move': writeSharpMove,
};

function writeDeposit({ read, say, fill }: Facts): ReturnType<Writer> {
  const amount = read('amount');
  if (read('awaitingApp')) {
    return [say('qel:notif.depositArrivedTitle'), fill('qel:notif.depositArrivedBody', { amount })];
  }
  const title = say('qel:notif.depositDetectedTitle');
  if (!read('belowMin')) return [title, fill('qel:notif.depositDetectedBody', { amount })];
  const min = read('minUsd');
  const need = read('needUsd');
  return [
    title,
    need === null
      ? fill('qel:notif.depositDetectedBelowMinBody', { amount, min })
      : fill('qel:notif.depositDetectedNeedMoreBody', { amount, min, need }),
  ];
}

function writeOrderEnd({ coin, read, side, say, fill }: Facts): ReturnType<Writer> {
  const status = read('status');
  if (status === null) return [null, null];
  const order = { coin, side: side(orderSides(say)), sz: read('sz') };
  // A stop for the whole position has no size of its own.
  const canceledBody = Number(order.sz) === 0 ? 'orderCanceledWholeBody' : 'orderCanceledBody';
  const reasonTail = isVenueReason(status)
    ? fill('qel:notif.orderEndedReasonTail', { reason: say(`qel:trades.reasons.${status}`) })
    : '';
  // Mostly a stop that the price has jumped over. Coins have none.
  const stopTail =
    foundNobody(status) && read('assetClass') !== 'spot'
      ? say('qel:notif.orderNoLiquidityTail')
      : '';
  return /^rejected$|Rejected$/.test(status)
    ? [
        say('qel:notif.orderRejectedTitle'),
        joined(fill('qel:notif.orderRejectedBody', order), reasonTail, stopTail),
      ]
    : [
        say('qel:notif.orderCanceledTitle'),
        joined(fill(`qel:notif.${canceledBody}`, order), reasonTail),
      ];
}

function writeTwapEnd({ coin, read, side, say, fill }: Facts): ReturnType<Writer> {
  const bought = say('qel:notif.twapBought');
  const sold = say('qel:notif.twapSold');
  const sz = read('sz');
  const traded = { side: side({ b: bought, buy: bought, a: sold, sell: sold }), sz, coin };
  const status = read('status')?.toLowerCase();
  if (status === 'finished') {
    return [
      say('qel:notif.twapCompleteTitle'),
      fill('qel:notif.twapCompleteBody', { ...traded, minutes: read('minutes') }),
    ];
  }
  const words: Partial<Record<string, string>> = {
    terminated: say('qel:twap.statusEnded'),
    error:
      venueMessage(read('reason') ?? '', say, { withFix: false }) || say('qel:twap.statusError'),
  };
  return [
    say('qel:notif.twapEndedTitle'),
    joined(
      fill('qel:notif.twapEndedBody', { coin, status: words[status ?? ''] ?? null }),
      fill('qel:notif.twapEndedTradedTail', traded) ?? '',
    ),
  ];
}

function writeSharpMove({ coin, px, read, say, fill }: Facts): ReturnType<Writer> {
  const words: Partial<Record<string, string>> = {
    up: say('qel:notif.sharpMoveUp'),
    down: say('qel:notif.sharpMoveDown'),
  };
  const dir = words[read('dir')?.toLowerCase() ?? ''] ?? null;
  const move = { coin, dir, pct: read('pct'), px };
  const min = read('windowMin');
  return [
    say('qel:notif.sharpMoveTitle'),
    min === '60'
      ? fill('qel:notif.sharpMoveBodyHour', move)
      : fill('qel:notif.sharpMoveBodyMin', { ...move, min }),
  ];
}

function writePriceAlert({ read, say, fill }: Facts): ReturnType<Writer> {
  const pair = read('pair');
  const prices: Partial<Record<string, string>> = {
    last: say('qel:notif.priceAlertLast'),
    mark: say('qel:notif.priceAlertMark'),
    index: say('qel:notif.priceAlertIndex'),
  };
  const coin = bareCoin(read('symbol')) ?? pair;
  const priceType = prices[read('priceType')?.toLowerCase() ?? ''] ?? null;
  const reached = { coin, priceType, value: read('valueText') };
  const changed = { coin, priceType, pct: read('priceText'), base: read('basePxText') };

  function body(): string | null {
    switch (read('alertType')) {
      case 'price_reaches':
        return fill('qel:notif.priceAlertReached', reached);
      case 'price_rises_above':
        return fill('qel:notif.priceAlertRoseAbove', reached);
      case 'price_drops_to':
        return fill('qel:notif.priceAlertDroppedTo', reached);
      case 'change_over':
        return fill('qel:notif.priceAlertChangeOver', changed);
      case 'change_under':
        return fill('qel:notif.priceAlertChangeUnder', changed);
      case 'change_24h_over':
        return (
          priceType && fill('qel:notif.priceAlertChange24h', { coin, change: read('priceText') })
        );
      default:
        return null;
    }
  }

  const note = read('note');
  return [
    fill('qel:notif.priceAlertTitle', { pair }),
    joined(body(), note === null ? '' : fill('qel:notif.priceAlertNoteTail', { note })),
  ];
}

const sizeAndPrice = ({ coin, px, read }: Facts) => ({ coin, px, sz: read('sz') });

const positionSides = (say: Translate) => ({
  long: say('qel:notif.long'),
  short: say('qel:notif.short'),
});

function orderSides(say: Translate) {
  const buy = say('qel:notif.buy');
  const sell = say('qel:notif.sell');
  return { b: buy, buy, a: sell, sell };
}

const positionSide = ({ side, say }: Facts) => side(positionSides(say));

function fillSide({ read, side, say }: Facts): string | null {
  const { long, short } = positionSides(say);
  const opened: Partial<Record<string, string>> = { 'open long': long, 'open short': short };
  return opened[read('dir')?.toLowerCase() ?? ''] ?? side({ long, short, ...orderSides(say) });
}

/**
 * A profit comes with every part of a position that is closed: by itself it does not tell that nothing is left.
 * Null voids the whole text: a profit that cannot be read must not pass for none.
 */
function closedTail({ read, isClosed, fill }: Facts): string | null {
  const pnl = read('pnl');
  const tail = isClosed ? 'qel:notif.filledClosedTail' : 'qel:notif.filledReducedTail';
  return pnl === null ? '' : fill(tail, { pnl: fmtSignedAmount(pnl) });
}

/** Of a stop too: what it could not sell is still open, and no longer protected. */
function restTail({ read, fill }: Facts): string | null {
  const unfilled = read('unfilledSz');
  return unfilled === null ? '' : fill('qel:notif.filledRestCanceledTail', { unfilled });
}

const joined = (...parts: (string | null)[]): string | null =>
  parts.includes(null) ? null : parts.join('');
