import { isRecord } from '@/lib/record';
import { looseNumber, venueDecimal } from '@/lib/venueCoin';
import type { VenueConnection } from '../connection/createConnection';
import { createLive, type Live } from '../live';
import type { ScreenGate } from '../screen/screenGate';
import { throttled } from '../screen/throttled';

const ASSET_CTX_EVERY_MS = 300;

/** What the venue tells about one market. Figures that it may leave out are absent, not 0. */
export interface AssetCtx {
  /** When it arrived, in milliseconds since the epoch. */
  readonly at: number;
  readonly markPx: number;
  readonly midPx: number;
  readonly oraclePx: number;
  readonly prevDayPx: number;
  readonly funding?: number;
  readonly dayNtlVlm?: number;
  readonly dayBaseVlm?: number;
  /** In coins. */
  readonly openInterest?: number;
  readonly circulatingSupply?: number;
}

interface AssetCtxNeeds {
  connection: VenueConnection;
  hold: ScreenGate | null;
}

export function createAssetCtx(
  coin: string,
  { connection, hold }: AssetCtxNeeds,
): Live<AssetCtx | null> {
  const { time, subscribe, feedHealth } = connection;

  return createLive<AssetCtx | null>(coin, null, (publish) => {
    const push = throttled<AssetCtx>(time, publish, ASSET_CTX_EVERY_MS, hold);
    const endFeed = feedHealth.run();
    const unsubscribe = subscribe({ type: 'activeAssetCtx', coin }, (data) => {
      const ctx = parseAssetCtx(isRecord(data) ? data.ctx : null, time.now());
      if (!ctx) return;
      feedHealth.noteTick();
      push.push(ctx);
    });
    return () => {
      push.cancel();
      unsubscribe();
      endFeed();
    };
  });
}

/** Null without a readable mark price; the other figures fall back to it or stay away. */
export function parseAssetCtx(ctx: unknown, at: number): AssetCtx | null {
  const markPx = isRecord(ctx) ? looseNumber(ctx.markPx) : NaN;
  if (!isRecord(ctx) || !Number.isFinite(markPx)) return null;
  const funding = looseNumber(ctx.funding);
  return {
    at,
    markPx,
    midPx: looseNumber(ctx.midPx ?? markPx),
    oraclePx: looseNumber(ctx.oraclePx ?? markPx),
    prevDayPx: looseNumber(ctx.prevDayPx ?? 0),
    ...(Number.isFinite(funding) && { funding }),
    ...figure('dayNtlVlm', ctx, -Infinity),
    ...figure('dayBaseVlm', ctx, 0),
    ...figure('openInterest', ctx, 0),
    ...figure('circulatingSupply', ctx, -Infinity),
  };
}

function figure<K extends keyof AssetCtx>(
  name: K,
  ctx: Record<string, unknown>,
  least: number,
): Partial<Record<K, number>> {
  const value = venueDecimal(ctx[name]);
  return value !== null && value >= least ? ({ [name]: value } as Record<K, number>) : {};
}
