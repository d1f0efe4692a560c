import type { NotificationData, PriceAlert } from '@contract/backend';
import type { Ms } from '@contract/notation';
import type { World } from '../world';
import { isoOf } from './iso';
import { notify } from './notify';
import type { BackendUser } from './users';

const PAUSE_MS = { daily: 86_400_000, each: 300_000 };

/** The price that an alert goes by; null where there is none. */
export function pxOf(
  { venue, now }: World,
  { symbol, priceType }: Pick<PriceAlert, 'symbol' | 'priceType'>,
): number | null {
  const prices = venue.prices(symbol, now());
  if (!prices) return null;
  return prices[({ last: 'mid', mark: 'mark', index: 'oracle' } as const)[priceType]];
}

/** Fires the alerts whose price has come. */
export function watchPrices(world: World, user: BackendUser) {
  const now = world.now();
  for (const kept of user.alerts) {
    const { alert, seenPx: before } = kept;
    const px = alert.status === 'active' ? pxOf(world, alert) : null;
    if (px === null) continue;
    kept.seenPx = px;
    const sleepsUntil = alert.nextEligibleAt ? Date.parse(alert.nextEligibleAt) : 0;
    const change24h = px / world.venue.prices(alert.symbol, now)!.dayBefore - 1;
    if (now < sleepsUntil || !isReached(alert, before, px, change24h)) continue;
    settle(alert, now);
    const data = factsOf(alert, px, change24h);
    const id = `${alert.id}-${now}`;
    const body = `${alert.symbol} is at ${fmtUsd(px)}`;
    notify(world, user, { id, type: 'market.price_alert', title: 'Price alert', body, data }, now);
  }
}

function isReached(alert: PriceAlert, before: number, px: number, change24h: number): boolean {
  const value = Number(alert.value);
  const base = Number(alert.basePx);
  const rose = before < value && px >= value;
  const fell = before > value && px <= value;
  switch (alert.alertType) {
    case 'price_rises_above':
      return rose;
    case 'price_drops_to':
      return fell;
    case 'price_reaches':
      return rose || fell;
    case 'change_over':
      return px >= base * (1 + value / 100);
    case 'change_under':
      return px <= base * (1 - value / 100);
    case 'change_24h_over':
      return Math.abs(change24h) * 100 >= value;
  }
}

function settle(alert: PriceAlert, now: Ms) {
  if (alert.frequency === 'once') alert.status = 'triggered';
  else alert.nextEligibleAt = isoOf(now + PAUSE_MS[alert.frequency]);
}

function factsOf(alert: PriceAlert, px: number, change24h: number): NotificationData {
  const { symbol, alertType, priceType, note, basePx } = alert;
  const pair = `${symbol.slice(symbol.indexOf(':') + 1)}USDC`;
  const facts = { symbol, pair, priceType, alertType, ...(note && { note }) };
  if (alertType === 'change_24h_over') {
    return { ...facts, priceText: `${change24h < 0 ? '-' : '+'}${fmtPct(change24h)}` };
  }
  if (!basePx) return { ...facts, valueText: fmtUsd(Number(alert.value)) };
  const change = px / Number(basePx) - 1;
  return { ...facts, priceText: fmtPct(change), basePxText: fmtUsd(Number(basePx)) };
}

const fmtPct = (fraction: number): string => `${Math.abs(fraction * 100).toFixed(1)}%`;

const fmtUsd = (price: number): string =>
  price.toLocaleString('en-US', { maximumFractionDigits: 8 });
