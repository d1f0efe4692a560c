import type { BuilderFee, DepositRailStatus } from '@contract/backend';
import { Users } from './backend/users';
import { Logins } from './login/logins';
import { Faults } from './server/faults';
import { Pushes } from './server/pushes';
import { RequestLog } from './server/requestLog';
import { WeightLimit } from './server/weightLimit';
import { createVenue, type Venue, type VenueEffect } from './venue/venue';
import { Relay } from './wallets/relay';
import { WalletApps } from './wallets/walletApps';

export interface WorldOptions {
  network: 'testnet' | 'mainnet';
  seed: number;
  /** The fee in tenths of a basis point. */
  builder: { address: string; feeTenthsBps: number };
  /** So many made-up perpetuals and as many spot pairs beside the named ones, for load tests. */
  extraMarkets: number;
  /** Made-up builder dexes with one market each. */
  extraDexes: number;
  now: () => number;
  print: (line: string) => void;
}

/** Everything that the sandbox knows: a reset leaves nothing of it but the options. */
export class World {
  venue: Venue;
  logins = new Logins();
  users = new Users();
  weightLimit = new WeightLimit();
  pushes = new Pushes();
  relay = new Relay();
  wallets = this.openWallets();
  /** Where the wallet apps reach the relay; known once it listens. */
  relayUrl = '';
  /** What the control port changed of the run-time switches. */
  flags: Partial<BuilderFee & DepositRailStatus> = {};
  /** Moves the `Date` header alone. */
  clockOffsetMs = 0;
  /** How long it takes until a withdrawal has arrived, and what was bought by card. */
  transitMs = 10_000;
  readonly faults = new Faults();
  readonly log = new RequestLog();
  readonly now: () => number;
  private readonly printed = new Set<string>();

  constructor(readonly options: WorldOptions) {
    this.now = options.now;
    this.venue = this.openVenue(options.seed);
  }

  reset(seed = this.options.seed) {
    this.faults.clear();
    this.log.clear();
    this.logins = new Logins();
    this.users = new Users();
    this.weightLimit = new WeightLimit();
    this.pushes = new Pushes();
    this.relay = new Relay();
    this.wallets.close();
    this.wallets = this.openWallets();
    this.flags = {};
    this.clockOffsetMs = 0;
    this.venue = this.openVenue(seed);
  }

  tick() {
    this.venue.tick(this.now());
  }

  /** Says it the first time only: an app that polls would fill the screen. */
  printOnce(line: string) {
    if (this.printed.has(line) || this.printed.size >= MOST_LINES) return;
    this.printed.add(line);
    this.options.print(line);
  }

  /** Of the sandbox itself: whoever works on it has to see it. */
  printFault(error: unknown) {
    this.options.print(error instanceof Error ? `${error.stack}` : `${error}`);
  }

  private openWallets() {
    return new WalletApps({
      relayUrl: () => this.relayUrl,
      onRequest: (app, request, signature) =>
        this.log.add({
          at: this.now(),
          method: 'WALLET',
          path: `/wallet/${app}`,
          bodyText: JSON.stringify(request),
          status: signature === null ? null : 200,
          answerText: JSON.stringify(signature),
        }),
      printFault: (error) => this.printFault(error),
    });
  }

  private openVenue(seed: number): Venue {
    const { network, builder, extraMarkets, extraDexes } = this.options;
    return createVenue({
      seed,
      network,
      builder,
      extraMarkets,
      extraDexes,
      startedAt: this.now(),
      effectFault: (effect) => this.effectFault(effect),
    });
  }

  private effectFault(effect: VenueEffect) {
    const fault = this.faults.take('effect', { names: [effect] });
    if (!fault) return null;
    const { body } = typeof fault.reply === 'object' ? fault.reply : {};
    return {
      delayMs: fault.delayMs,
      drop: fault.reply === 'drop',
      omit: (body as { omit?: string[] } | undefined)?.omit,
    };
  }
}

const MOST_LINES = 500;
