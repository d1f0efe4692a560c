import { advanceIntentSession } from '@/core/intentSession';
import { VenueTimeoutError } from '@/execution/posting/venueErrors';
import type { VenueEvidence } from '@/execution/posting/venueEvidence';
import { DAY_MS } from '@/lib/durations';
import type { KeyValueStore } from '@/platform/keyValueStore';
import type { VenueAction } from '@/signing/actions/venueAction';
import type { LedgerUpdate } from '@/venue/history/ledger';
import { createRecordQueue } from '../booking/recordQueue';
import type { WithdrawalRecord } from '../booking/withdrawalRecord';
import { createWithdrawEngine } from '../submission/withdrawEngine';

export const ANN = `0x${'aa'.repeat(20)}`;
export const BOB = `0x${'bb'.repeat(20)}`;
export const FRIEND = `0x${'Fe'.repeat(20)}`;
export const USDC = `USDC:0x${'6d'.repeat(16)}`;
const START = 1_790_000_000_000;

/** What can go wrong, each with how often it does: 0 to 1. */
export interface Troubles {
  /** The request never arrives. */
  lostRequest: number;
  /** It arrives, and its answer does not. */
  lostAnswer: number;
  /** It arrives long after the phone has given it up. */
  lateRequest: number;
  refusal: number;
  read: number;
  lateLedger: number;
  storage: number;
  booking: number;
}

export const NO_TROUBLES: Troubles = {
  lostRequest: 0,
  lostAnswer: 0,
  lateRequest: 0,
  refusal: 0,
  read: 0,
  lateLedger: 0,
  storage: 0,
  booking: 0,
};

interface Executed {
  owner: string;
  nonce: number;
  type: string;
  destination: string;
  amount: string;
  /** When the records list it. */
  listedAt: number;
}

/**
 * A venue, a backend and a phone with a clock of their own. Time goes on only while a test lets it:
 * every wait is an entry in a timetable.
 */
export class WithdrawWorld {
  now = START;
  troubles = { ...NO_TROUBLES };
  readonly executed: Executed[] = [];
  /** By nonce, the owner in whose name the backend has booked it. */
  readonly booked = new Map<number, string>();
  /** Each request, as "venue read", "venue post", "backend" or "sign". */
  readonly requests: string[] = [];
  /** Whose balances were read again, and how many withdrawals had left by then. */
  readonly balanceReads: [owner: string, left: number][] = [];
  readonly posted: { action: VenueAction; nonce: number }[] = [];
  readonly device = new Map<string, string>();
  /** On Ann's ledger before anything happens. */
  earlierRows: LedgerUpdate[] = [];
  /** The phone has lost its network, and knows it. */
  isOffline = false;
  /** False: newer rows are missing. */
  isLedgerWhole = true;
  /** Some ledgers leave the nonces of sends out. */
  listsNonces = true;
  phone = this.startPhone();

  private readonly usedNonces = new Set<number>();
  private readonly timetable: { at: number; resolve: () => void }[] = [];
  private lastNonce = 0;

  constructor(readonly dice: () => number = () => 0.5) {}

  // Time

  wait = (ms: number): Promise<void> =>
    new Promise((resolve) => this.timetable.push({ at: this.now + Math.ceil(ms), resolve }));

  /** Lets so much time go by. */
  async pass(ms: number): Promise<void> {
    const end = this.now + Math.ceil(ms);
    while (await this.step(end));
    this.now = end;
  }

  /** Lets time go by until this is over. */
  async over<T>(task: Promise<T>): Promise<T> {
    let isOver = false;
    const done = () => (isOver = true);
    task.then(done, done);
    while (!isOver && (await this.step(Infinity)));
    return task;
  }

  private async step(end: number): Promise<boolean> {
    await new Promise((resolve) => setImmediate(resolve));
    const next = this.timetable.reduce<(typeof this.timetable)[number] | null>(
      (first, entry) => (!first || entry.at < first.at ? entry : first),
      null,
    );
    if (!next || next.at > end) return false;
    this.timetable.splice(this.timetable.indexOf(next), 1);
    this.now = Math.max(this.now, next.at);
    next.resolve();
    return true;
  }

  private happens = (trouble: keyof Troubles): boolean => this.dice() < this.troubles[trouble];

  // The phone

  /** A start of the app: of the one before, nothing goes on but what has left the phone. */
  restart(): void {
    this.phone.isOn = false;
    this.phone = this.startPhone();
  }

  signIn(subject: string | undefined): void {
    advanceIntentSession();
    this.phone.subject = subject;
  }

  private startPhone() {
    const phone = { isOn: true, subject: undefined as string | undefined };
    const onPhone = async (ms: number) => {
      await this.wait(this.dice() * ms);
      if (!phone.isOn) await new Promise(() => {});
    };
    const road = {
      store: this.storeOf(onPhone),
      now: () => this.now,
      wait: async (ms: number) => {
        await this.wait(ms);
        await onPhone(0);
      },
      nextNonce: () => (this.lastNonce = Math.max(this.now, this.lastNonce + 1)),
      saysOffline: async () => this.isOffline,
    };
    const queue = createRecordQueue({
      ...road,
      token: async () => {
        const { subject } = phone;
        await onPhone(50);
        return subject;
      },
      postRecord: async (record, token) => {
        const answer = await this.book(record, token);
        await onPhone(100);
        return answer;
      },
    });
    queue.setWithdrawRecordLiveSubject(() => phone.subject);
    const engine = createWithdrawEngine({
      ...road,
      queue,
      submit: async (action, nonce) => {
        const answer = await this.post(action, nonce).catch(async (error: unknown) => {
          await onPhone(0);
          throw error;
        });
        await onPhone(100);
        return answer;
      },
      readBalancesAgain: (owner) => this.balanceReads.push([owner, this.executed.length]),
      ask: async ({ type, user, startTime }) => {
        await this.read(onPhone);
        const txs = this.explorerTxs(String(user));
        const answer =
          type === 'userDetails'
            ? { type, txs }
            : this.ledger(String(user)).filter(({ time }) => time >= Number(startTime));
        return { answer, clockSample: null, observedAtMs: this.now } satisfies VenueEvidence;
      },
      walkLedger: async (user, startTime) => {
        await this.read(onPhone);
        const rows = this.ledger(user).filter(({ time }) => time >= startTime);
        return { rows, complete: this.isLedgerWhole, dateHeader: null };
      },
    });
    return Object.assign(phone, { engine, queue });
  }

  private storeOf(onPhone: (ms: number) => Promise<void>): KeyValueStore {
    const change = async (action: () => void) => {
      const fails = this.happens('storage');
      if (!fails || this.dice() < 0.3) action();
      await onPhone(5);
      if (fails) throw new Error('disk full');
    };
    return {
      get: async (key) => {
        const text = this.device.get(key) ?? null;
        const fails = this.happens('storage');
        await onPhone(5);
        if (fails) throw new Error('disk unreadable');
        return text;
      },
      set: (key, text) => change(() => this.device.set(key, text)),
      remove: (key) => change(() => this.device.delete(key)),
      keys: async () => [...this.device.keys()],
    };
  }

  // The venue

  private async read(onPhone: (ms: number) => Promise<void>): Promise<void> {
    this.requests.push('venue read');
    const fails = this.isOffline || this.happens('read');
    await onPhone(200);
    if (fails) throw new VenueTimeoutError();
  }

  private async post(action: VenueAction, nonce: number) {
    this.requests.push('venue post');
    this.posted.push({ action, nonce });
    if (this.happens('lostRequest')) return this.silence();
    if (this.happens('lateRequest')) {
      const arrival = this.wait(15_000 + this.dice() * DAY_MS);
      void arrival.then(() => this.execute(action, nonce)).catch(() => {});
      return this.silence();
    }
    await this.wait(this.dice() * 300);
    const answer = this.execute(action, nonce);
    return this.happens('lostAnswer') ? this.silence() : answer;
  }

  private async silence(): Promise<never> {
    await this.wait(this.dice() * 15_000);
    throw new VenueTimeoutError();
  }

  private execute(action: VenueAction, nonce: number) {
    const isInWindow = nonce > this.now - 2 * DAY_MS && nonce < this.now + DAY_MS;
    if (!isInWindow || this.usedNonces.has(nonce)) throw new VenueTimeoutError('Invalid nonce');
    this.usedNonces.add(nonce);
    if (this.happens('refusal')) return { ok: false as const, message: 'Insufficient margin' };
    const { type, destination, amount } = action as unknown as Executed;
    const listedAt = this.now + (this.happens('lateLedger') ? this.dice() * 60_000 : 0);
    // Tests sign with the owner's address.
    const owner = this.signers.get(nonce)!;
    this.executed.push({ owner, nonce, type, destination, amount, listedAt });
    return { ok: true as const };
  }

  private readonly signers = new Map<number, string>();

  /** The wallet of somebody, who takes some time to sign. */
  signer =
    (owner: string, ms = 3000) =>
    async (document: object) => {
      this.requests.push('sign');
      const { message } = document as { message: Record<string, unknown> };
      this.signers.set(Number(message.time ?? message.nonce), owner);
      await this.wait(this.dice() * ms);
      return { r: '0x1', s: '0x2', v: 27 } as never;
    };

  private listed = (user: string) =>
    this.executed.filter(
      ({ owner, listedAt }) => owner === user.toLowerCase() && listedAt <= this.now,
    );

  private ledger(user: string): LedgerUpdate[] {
    const rows = this.listed(user).map(
      ({ type, nonce, destination, amount, listedAt: time }): LedgerUpdate => {
        const hash = `0xA${nonce}`;
        const named = this.listsNonces || type !== 'usdSend' ? { nonce } : {};
        if (type === 'withdraw3') {
          const usdc = String(Number(amount) - 1);
          return { time, hash, delta: { type: 'withdraw', usdc, fee: '1', nonce } };
        }
        const sent = { user, destination, fee: '0', ...named };
        return type === 'usdSend'
          ? { time, hash, delta: { type: 'internalTransfer', usdc: amount, ...sent } }
          : { time, hash, delta: { type: 'send', token: 'USDC', amount, ...sent } };
      },
    );
    return [...(user.toLowerCase() === ANN ? this.earlierRows : []), ...rows];
  }

  private explorerTxs = (user: string) =>
    this.listed(user).map(({ type, nonce: time, destination, amount, listedAt }) => ({
      time: listedAt,
      hash: `0xA${time}`,
      error: null,
      action: { type, time, destination, amount },
    }));

  // The backend

  private async book(record: WithdrawalRecord, token: string): Promise<unknown> {
    this.requests.push('backend');
    const fails = this.happens('booking');
    await this.wait(this.dice() * 200);
    const { nonce, destination: destAddress, amountUsdc, network = 'arbitrum' } = record;
    const isKnown = this.executed.some((entry) => entry.nonce === nonce && entry.owner === token);
    if (!isKnown) return null;
    if (fails && this.dice() < 0.5) return null;
    this.booked.set(nonce, token);
    if (fails) throw new Error('the answer was lost');
    const row = { withdrawalId: 'w', feeUsdc: '1', state: 'submitted', createdAt: '2026' };
    return { ...row, destAddress, amountUsdc, network };
  }
}
