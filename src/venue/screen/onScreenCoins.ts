import type { TimerId, VenueTime } from '../connection/time';

export const ON_SCREEN_COINS_MAX = 24;
/** Nothing is subscribed while a list still moves. */
export const ON_SCREEN_SETTLE_MS = 250;
/** A row that scrolls out and back within this keeps its price. */
export const ON_SCREEN_RELEASE_MS = 4000;
export const ON_SCREEN_TAKE_BURST = 24;
export const ON_SCREEN_TAKE_EVERY_MS = 500;

/** Identity of one list. */
type Owner = object;

interface OnScreenNeeds {
  time: VenueTime;
  acquire(coin: string): void;
  release(coin: string): void;
}

/**
 * Turns the rows that market lists show into live prices, for a bounded number of coins and with
 * a bounded number of new subscriptions: the venue counts both.
 */
export class OnScreenCoins {
  /** By owner; whoever changed last stands last. */
  private readonly shown = new Map<Owner, readonly string[]>();
  /** Coin to the time since which nobody wants it; null while somebody does. In order of taking. */
  private readonly held = new Map<string, number | null>();
  private changedAt = 0;
  private tokens = ON_SCREEN_TAKE_BURST;
  private tokensAt = 0;
  private suspended = false;
  private timer: TimerId | null = null;

  constructor(private readonly needs: OnScreenNeeds) {}

  /** The owner shows these coins now. */
  show(owner: Owner, coins: readonly string[]): void {
    const next = [...new Set(coins)].filter(Boolean);
    const last = this.shown.get(owner);
    if (last?.length === next.length && last.every((coin, index) => coin === next[index])) return;
    this.shown.delete(owner);
    this.shown.set(owner, next);
    this.changedAt = this.now();
    this.markUnwanted();
    this.arm();
  }

  /** The owner's screen is out of sight: what nobody else wants goes at once. */
  hide(owner: Owner): void {
    this.shown.delete(owner);
    const wanted = new Set(this.wanted());
    for (const coin of [...this.held.keys()]) if (!wanted.has(coin)) this.drop(coin);
    // Others move up in its place, and one of them may already have been on its way out.
    this.markUnwanted();
    this.arm();
  }

  /** The owner stopped showing coins, and may soon show some again. */
  clear(owner: Owner): void {
    if (!this.shown.delete(owner)) return;
    this.markUnwanted();
    this.arm();
  }

  suspend(): void {
    if (this.suspended) return;
    this.suspended = true;
    this.needs.time.clear(this.timer);
    [...this.held.keys()].forEach((coin) => this.drop(coin));
  }

  resume(): void {
    if (!this.suspended) return;
    this.suspended = false;
    this.changedAt = 0;
    this.run();
  }

  /** Whether a list has it in view, with a stream of its own or without. */
  isShown(coin: string): boolean {
    for (const coins of this.shown.values()) if (coins.includes(coin)) return true;
    return false;
  }

  heldCoins(): string[] {
    return [...this.held.keys()];
  }

  private run = () => {
    const now = this.now();
    for (const [coin, unwantedAt] of [...this.held]) {
      if (unwantedAt !== null && now - unwantedAt >= ON_SCREEN_RELEASE_MS) this.drop(coin);
    }
    if (now - this.changedAt >= ON_SCREEN_SETTLE_MS) this.take(now);
    this.arm();
  };

  private take(now: number) {
    this.refill(now);
    for (const coin of this.wanted()) {
      if (this.held.has(coin)) continue;
      if (this.tokens < 1 || !this.makeRoom()) return;
      this.tokens -= 1;
      this.held.set(coin, null);
      this.needs.acquire(coin);
    }
  }

  /** Lets go of the coin that has been unwanted longest, if there is no room without that. */
  private makeRoom(): boolean {
    if (this.held.size < ON_SCREEN_COINS_MAX) return true;
    const [longest] = this.unwanted().sort(([, one], [, other]) => one - other);
    if (!longest) return false;
    this.drop(longest[0]);
    return true;
  }

  private drop(coin: string) {
    this.held.delete(coin);
    this.needs.release(coin);
  }

  private wanted(): string[] {
    const coins = new Set([...this.shown.values()].reverse().flat());
    return [...coins].slice(0, ON_SCREEN_COINS_MAX);
  }

  private unwanted(): [coin: string, since: number][] {
    return [...this.held].filter((entry): entry is [string, number] => entry[1] !== null);
  }

  private markUnwanted() {
    const wanted = new Set(this.wanted());
    for (const [coin, unwantedAt] of this.held) {
      if (wanted.has(coin)) this.held.set(coin, null);
      else if (unwantedAt === null) this.held.set(coin, this.now());
    }
  }

  private refill(now: number) {
    const due = Math.floor((now - this.tokensAt) / ON_SCREEN_TAKE_EVERY_MS);
    const tokens = Math.min(ON_SCREEN_TAKE_BURST, this.tokens + Math.max(0, due));
    // A full bucket gathers nothing for later.
    this.tokensAt =
      tokens === ON_SCREEN_TAKE_BURST ? now : this.tokensAt + due * ON_SCREEN_TAKE_EVERY_MS;
    this.tokens = tokens;
  }

  private arm() {
    const { time } = this.needs;
    time.clear(this.timer);
    this.timer = null;
    if (this.suspended) return;
    const now = this.now();
    const unwanted = this.unwanted();
    let dueAt = Math.min(...unwanted.map(([, since]) => since + ON_SCREEN_RELEASE_MS));
    const hasRoom = this.held.size < ON_SCREEN_COINS_MAX || unwanted.length > 0;
    if (hasRoom && this.wanted().some((coin) => !this.held.has(coin))) {
      this.refill(now);
      const tokenAt = this.tokens >= 1 ? now : this.tokensAt + ON_SCREEN_TAKE_EVERY_MS;
      dueAt = Math.min(dueAt, Math.max(this.changedAt + ON_SCREEN_SETTLE_MS, tokenAt));
    }
    if (dueAt < Infinity) this.timer = time.timeout(this.run, Math.max(0, dueAt - now));
  }

  private now(): number {
    return this.needs.time.now();
  }
}
