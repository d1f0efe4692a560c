/*
 * Registers the calls that list, make, switch and delete a user's price alerts. A kept alert joins
 * the alert as the client sees it with the request it came from and a price seen at the venue. The
 * same object sits in user.alerts and, by its idempotency key, in user.askedAlerts, so a change of
 * status shows in both. Deleting touches the list alone, and the key stays taken.
 */
import type { NewPriceAlert, paths, PriceAlert } from '@contract/backend';
import type { Calls } from '../server/calls';
import { isBalance, isFlag, isText, oneOf, optional } from '../server/fields';
import { notFound, Refusal } from '../server/reply';
import { shortestDecimal } from '../venue/world/decimal';
import type { World } from '../world';
import { pxOf } from './alertPrices';
import type { KeptAlert } from './records';
import type { BackendUser } from './users';

const MOST_OF_A_MARKET = 10;
const MOST_IN_ALL = 50;
const MOST_PERCENT = 1000;
const PRICE_DECIMALS = 6;
const PERCENT_DECIMALS = 2;

export function addPriceAlertCalls(calls: Calls<paths>) {
  calls.on('get', '/v1/alerts/price', null, (call) => {
    const symbol = call.incoming.query.get('symbol');
    const alerts = call.user().alerts.map(({ alert }) => alert);
    return { alerts: symbol ? alerts.filter((alert) => alert.symbol === symbol) : alerts };
  });

  calls.on(
    'post',
    '/v1/alerts/price',
    {
      symbol: isText,
      alertType: oneOf(
        'price_reaches',
        'price_rises_above',
        'price_drops_to',
        'change_over',
        'change_under',
        'change_24h_over',
      ),
      priceType: oneOf('last', 'mark', 'index'),
      value: isBalance,
      frequency: oneOf('once', 'daily', 'each'),
      note: optional((value) => typeof value === 'string'),
      idempotencyKey: isUuid,
    },
    (call) => makeAlert(call.world, call.user(), call.body),
  );

  calls.on('patch', '/v1/alerts/price/{alertId}', { enabled: isFlag }, (call) => {
    const kept = ownAlert(call.user(), call.path.alertId);
    const { alert } = kept;
    if (alert.status === 'triggered' || alert.status === 'expired') {
      throw new Refusal(409, 'CONFLICT', 'This alert has ended.');
    }
    alert.status = call.body.enabled ? 'active' : 'disabled';
    // Renewed so that the alert goes on from the present price and not from one before the pause.
    // If there is no price now, the old one stays; basePx is not touched.
    kept.seenPx = pxOf(call.world, alert) ?? kept.seenPx;
    return alert;
  });

  calls.on('delete', '/v1/alerts/price/{alertId}', null, (call) => {
    const user = call.user();
    const kept = ownAlert(user, call.path.alertId);
    user.alerts = user.alerts.filter((other) => other !== kept);
    return {};
  });
}

function makeAlert(world: World, user: BackendUser, asked: NewPriceAlert): PriceAlert {
  const { idempotencyKey, note, ...terms } = asked;
  // Sorted so that the order of the fields does not matter. The value goes in as it was sent, so
  // 100000 and 100000.0 count as different requests.
  const request = JSON.stringify([note, Object.entries(terms).sort()]);
  const made = user.askedAlerts.get(idempotencyKey);
  if (made && made.request !== request) {
    throw new Refusal(409, 'CONFLICT', 'This key was used for another alert.');
  }
  // Stands before the checks below, so that a repeat gets its alert back even when the limit has
  // been reached meanwhile.
  if (made) return made.alert;

  const value = shortestDecimal(asked.value);
  const seenPx = pxOf(world, terms);
  const isChange = terms.alertType.startsWith('change');
  if (seenPx === null || Number(value) <= 0 || (isChange && Number(value) > MOST_PERCENT)) {
    throw new Refusal(422, 'INVALID_INPUT', 'There is no such market, or no such price.');
  }
  // A market with 5 size decimals leaves 6 - 5 = 1 for the price, so 90000.5 passes and 90000.55
  // does not.
  const decimals = value.split('.')[1]?.length ?? 0;
  if (decimals > (isChange ? PERCENT_DECIMALS : priceDecimals(world, terms.symbol))) {
    throw new Refusal(422, 'PRICE_ALERT_VALUE_DECIMALS', 'The value has too many decimals.');
  }
  // The status is not looked at: alerts that have ended count towards both limits until they are
  // deleted.
  const ofMarket = user.alerts.filter(({ alert }) => alert.symbol === terms.symbol);
  if (ofMarket.length >= MOST_OF_A_MARKET || user.alerts.length >= MOST_IN_ALL) {
    throw new Refusal(422, 'PRICE_ALERT_LIMIT', 'You have too many alerts.');
  }

  // The id counts the keys used, not the alerts left: after three made and one deleted comes
  // alert-4, where the length of the list would give alert-3 again. The value must follow the
  // terms to replace the raw one. basePx is set for the two changes that count from now, not for
  // the 24h one.
  const alert: PriceAlert = {
    id: `alert-${user.askedAlerts.size + 1}`,
    ...terms,
    value,
    ...(note && { note }),
    status: 'active',
    ...(/^change_(over|under)$/.test(terms.alertType) && { basePx: shortestDecimal(`${seenPx}`) }),
  };
  const kept: KeptAlert = { alert, request, seenPx };
  user.askedAlerts.set(idempotencyKey, kept);
  user.alerts.push(kept);
  return alert;
}

function ownAlert({ alerts }: BackendUser, alertId: string): KeptAlert {
  const kept = alerts.find(({ alert }) => alert.id === alertId);
  if (!kept) throw notFound('This alert');
  return kept;
}

function priceDecimals({ venue }: World, symbol: string): number {
  const szDecimals = venue.markets().find(({ coin }) => coin === symbol)?.szDecimals ?? 0;
  return PRICE_DECIMALS - szDecimals;
}

function isUuid(value: unknown) {
  // Upper case passes too, and the version digit is not checked.
  return typeof value === 'string' && /^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/i.test(value);
}
