import { vi } from 'vitest';
import { advanceIntentSession } from '@/core/intentSession';
import { VenueTimeoutError } from '@/execution/posting/venueErrors';
import { orderOwner, type Identity } from '@/execution/session/orderOwner';
import { fakeDevice } from '@/execution/testing/fakeDevice';
import { SIGNATURE } from '@/execution/testing/fakeOrder';
import { t } from '@/i18n/translator';
import { clock } from '@/platform/clock';
import { keyValueStore } from '@/platform/keyValueStore';
import type { VenueAction } from '@/signing/actions/venueAction';
import type { KnownAccountMode } from '@/venue/account/mode/accountMode';
import type { LedgerUpdate } from '@/venue/history/ledger';
import { walkLedgerUpdates } from '@/venue/userAccount';
import { registerSpotSweepRunner } from '../../transfers/spotSweepRunner';
import { useEarnProgressStore } from '../action/earnProgress';
import { earnFailure, submitEarnAction } from '../action/submitEarnAction';
import type { EarnRoad } from '../lending/earnRoad';
import { prepareEarn } from '../lending/ledgerSnapshot';
import type { EarnRequest } from '../lending/runEarnAction';

/** What every call runs through for which an Earn action waits. */
export type Strike = (call: () => unknown, name: string) => Promise<unknown>;

/**
 * How a request fares on its way to the venue. A number: it arrives so many milliseconds late, long
 * after its sender has given up.
 */
export type Passage = 'answered' | 'refused' | 'lost' | 'answer lost' | number;

export interface Misfortune {
  transfer?: Passage;
  lending?: Passage;
  strike?: Strike;
}

export interface Sent {
  type: string;
  action: VenueAction;
  nonce: number;
  isDone: boolean;
  /** It is still on its way, and the venue would take it. */
  isLive: boolean;
}

export const LOST = new VenueTimeoutError();
/** An app that has ended does nothing more, whatever it meant to do. */
const DEAD = new Error('The app has ended.');
let wallets = 0;

/**
 * A person with a phone, and a venue whose ledger runs behind. All amounts are whole cents. Needs
 * mocks of `venue/userAccount` and of the posture.
 */
export function earnWorld({
  mode = 'standard' as KnownAccountMode,
  ledgerLagMs = 0,
  spotLagMs = 0,
  deviceAheadMs = 0,
}) {
  const device = fakeDevice();
  useEarnProgressStore.setState({ byWallet: {} });
  const live: { current: Identity } = { current: {} };
  const money = { perps: 100_000, spot: mode === 'standard' ? 0 : 100_000, earn: 0 };
  const sent: Sent[] = [];
  /** Signatures and posts for somebody who had gone. */
  const strays: string[] = [];
  /** Each call for which an action has waited. */
  const log: string[] = [];
  /** USDC that the sweep was asked to bring back at most. */
  const swept: number[] = [];
  const rows: (LedgerUpdate & { listedAt: number })[] = [];
  const due: { at: number; arrive: () => void }[] = [];
  /** What the venue shows of the spot balance, by the time from which it does. */
  const spotShown = [{ at: 0, cents: money.spot }];
  let now = 1_790_000_000_000;
  let misfortune: Misfortune = {};

  function pass(ms: number) {
    const end = now + ms;
    for (;;) {
      due.sort((a, b) => a.at - b.at);
      if (!due[0] || due[0].at > end) break;
      const { at, arrive } = due.shift()!;
      now = Math.max(now, at);
      arrive();
    }
    now = end;
  }

  const changeSpot = (cents: number) => {
    money.spot += cents;
    spotShown.push({ at: now + spotLagMs, cents: money.spot });
  };

  /** Null when it was done, else why not. */
  function carryOut(action: VenueAction, request: Sent, expiresAfter = Infinity): string | null {
    request.isLive = false;
    if (now > expiresAfter) return 'expired';
    const { operation, toPerp } = action as { operation?: string; toPerp?: boolean };
    const all = action.amount === null;
    const cents = all ? money.earn : Math.round(Number(action.amount) * 100);
    const [from, to] =
      action.type === 'usdClassTransfer'
        ? toPerp
          ? (['spot', 'perps'] as const)
          : (['perps', 'spot'] as const)
        : operation === 'supply'
          ? (['spot', 'earn'] as const)
          : (['earn', 'spot'] as const);
    if (cents <= 0 || money[from] < cents) return 'Insufficient balance.';
    for (const [place, change] of [
      [from, -cents],
      [to, cents],
    ] as const) {
      if (place === 'spot') changeSpot(change);
      else money[place] += change;
    }
    request.isDone = true;
    const usdc = String(cents / 100);
    const delta =
      action.type === 'usdClassTransfer'
        ? { type: 'accountClassTransfer', usdc, toPerp }
        : { type: 'borrowLend', token: 'USDC', operation, amount: usdc };
    rows.push({ time: now, hash: `0x${rows.length}`, delta, listedAt: now + ledgerLagMs });
    return null;
  }

  const calls = {
    store: keyValueStore,
    now: () => now + deviceAheadMs,
    async wait(ms) {
      pass(ms);
    },
    nextNonce: () => ++now,
    signAction: async () => SIGNATURE,
    async post(action, nonce, _signature, expiresAfter) {
      const request = { type: action.type, action, nonce, isDone: false, isLive: true };
      sent.push(request);
      pass(100);
      const passage =
        misfortune[action.type === 'borrowLend' ? 'lending' : 'transfer'] ?? 'answered';
      if (passage === 'refused') {
        request.isLive = false;
        return { status: 'err', response: 'Refused.' };
      }
      if (typeof passage === 'number') {
        const arrive = () => void carryOut(action, request, expiresAfter);
        due.push({ at: now + passage, arrive });
      } else if (passage === 'lost') request.isLive = false;
      else {
        const refusal = carryOut(action, request, expiresAfter);
        if (passage === 'answered') {
          return refusal ? { status: 'err', response: refusal } : { status: 'ok' };
        }
      }
      pass(15_000);
      throw LOST;
    },
    async walkLedger(_user, startTime) {
      pass(200);
      return {
        rows: rows.filter(({ time, listedAt }) => time >= startTime && listedAt <= now),
        complete: true,
        dateHeader: new Date(now).toUTCString(),
      };
    },
    accountMode: async () => mode,
    saysOffline: async () => false,
    async spotUsdc() {
      pass(100);
      return { total: spotShown.findLast(({ at }) => at <= now)!.cents / 100, hold: 0 };
    },
  } satisfies EarnRoad;

  const struck: Strike = (call, name) => {
    log.push(name);
    return (misfortune.strike ?? (async () => call()))(call, name);
  };

  /** Through which everything goes that a start of the app waits for. */
  const through = <Calls extends object>(all: Calls, isOver: () => boolean): Calls =>
    new Proxy(all, {
      get(target, name: string) {
        const call = target[name as keyof Calls] as (...args: unknown[]) => unknown;
        if (name === 'now' || name === 'nextNonce' || typeof call !== 'function') return call;
        return async (...args: unknown[]) => {
          if (isOver()) throw DEAD;
          if (/signAction|post/.test(name) && !live.current.wallet) strays.push(name);
          const answer = await struck(() => call(...args), name);
          if (isOver()) throw DEAD;
          return answer;
        };
      },
    });

  vi.spyOn(clock, 'now').mockImplementation(calls.now);
  let road: EarnRoad;
  let die: () => void;
  let isDead: () => boolean;
  let death: Promise<'died'>;

  function signIn() {
    advanceIntentSession();
    live.current = { wallet: `0xa${wallets}`, subject: 'ann' };
  }

  /**
   * Nothing that the app remembers of a wallet outlives its end. So each start is given a wallet of
   * its own, and with it all that the device and the venue hold of the one before.
   */
  function start() {
    const before = `0xa${wallets}`;
    wallets += 1;
    for (const [key, text] of [...device]) {
      device.delete(key);
      device.set(key.replace(before, `0xa${wallets}`), text);
    }
    const life = { isOver: false };
    isDead = () => life.isOver;
    death = new Promise((resolve) => {
      die = () => {
        life.isOver = true;
        resolve('died');
      };
    });
    const store = through(deviceCalls, isDead);
    for (const name of ['get', 'set', 'remove'] as const) {
      vi.mocked(keyValueStore[name]).mockImplementation(store[name] as never);
    }
    road = { ...through(calls, isDead), store: keyValueStore };
    vi.mocked(walkLedgerUpdates).mockImplementation(road.walkLedger);
    signIn();
  }

  const deviceCalls = {
    get: async (key: string) => device.get(key) ?? null,
    set: async (key: string, text: string) => void device.set(key, text),
    remove: async (key: string) => void device.delete(key),
  };

  registerSpotSweepRunner(async ({ maxUsdc = Infinity }) => {
    swept.push(maxUsdc);
    const cents = Math.min(money.spot, Math.round(maxUsdc * 100));
    changeSpot(-cents);
    money.perps += cents;
    return true;
  });
  start();

  return {
    money,
    sent,
    strays,
    log,
    swept,
    device,
    wallet: () => `0xa${wallets}`,
    prepare: () => prepareEarn(`0xa${wallets}`, road),
    /** USDC that comes from elsewhere. */
    receiveSpot: (usdc: number) => changeSpot(usdc * 100),
    /** What went on in the background has ended by then. */
    async later(ms: number) {
      await vi.advanceTimersByTimeAsync(0);
      pass(ms);
    },
    signIn,
    signOut() {
      advanceIntentSession();
      live.current = {};
    },
    die: () => die(),
    isDead: () => isDead(),
    restart: start,

    /** Confirms a request. Answers what the user reads, or "done". */
    async tap(request: EarnRequest, befalls: Misfortune = {}): Promise<string> {
      misfortune = befalls;
      const ask = (name: string, answer: unknown) => struck(() => answer, name);
      const session = {
        owner: orderOwner(live),
        ensureAgent: () => ask('ensureAgent', undefined) as Promise<void>,
        signTypedData: () => ask('signTypedData', SIGNATURE) as Promise<typeof SIGNATURE>,
      };
      const run = submitEarnAction(session, request, road).then(
        () => 'done',
        (error: unknown) => earnFailure(error, t),
      );
      return Promise.race([run, death]);
    },
  };
}
