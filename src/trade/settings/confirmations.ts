import type { Leverage } from '@contract/venue';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import { ensureVenueClockLoaded, venueTimeFor } from '@/execution/posting/venueClock';
import { clock } from '@/platform/clock';
import { judgeSettingRead, SETTINGS_STABLE_SETTLE_MS, type SettingDoubt } from './settingEvidence';

/** Least time from the start of one read to the next: whoever taps again and again gains nothing. */
export const SETTINGS_KICK_MIN_GAP_MS = 1000;
const AFTER_FAILURE_MS = 3000;

export interface ConfirmationNeeds {
  /** The setting in force at the venue. */
  read(symbol: string): Promise<Leverage>;
  /** `watchUntil`: until then (venue time) the change may still be applied; null: not any more. */
  onSettled(symbol: string, watchUntil: number | null): void;
}

export interface Confirmations {
  /** Asks the venue until it is clear what became of the change. Once for each market. */
  confirm(symbol: string, change: Pick<SettingDoubt, 'attempted' | 'sentAt'>): void;
  /** Asks now, or once more after the read that is out. */
  kick(symbol: string): void;
  end(): void;
}

interface Loop {
  readAt: number;
  /** Set while the loop sleeps. */
  wake: (() => void) | null;
  isKicked: boolean;
  timer: number;
}

export function createConfirmations({ read, onSettled }: ConfirmationNeeds): Confirmations {
  const loops = new Map<string, Loop>();
  let isOver = false;

  async function run(symbol: string, loop: Loop, first: SettingDoubt) {
    let doubt = first;
    while (!isOver) {
      loop.readAt = clock.now();
      let waitMs = AFTER_FAILURE_MS;
      try {
        const setting = await read(symbol);
        await ensureVenueClockLoaded();
        if (isOver) return;
        const now = clock.now();
        const verdict = judgeSettingRead(doubt, { setting, now, venueNow: venueTimeFor(now) });
        if (verdict.isSettled) {
          loops.delete(symbol);
          onSettled(symbol, verdict.watchUntil);
          return;
        }
        doubt = verdict.doubt;
        waitMs = doubt.since + SETTINGS_STABLE_SETTLE_MS - now;
      } catch {
        // The market stays held, and the venue is asked again.
      }
      await sleep(loop, waitMs);
    }
  }

  const sleep = (loop: Loop, ms: number) =>
    new Promise<void>((resolve) => {
      const earliest = () => loop.readAt + SETTINGS_KICK_MIN_GAP_MS - clock.now();
      const wakeIn = (delay: number) => {
        clearSure(loop.timer);
        loop.timer = sureTimeout(() => {
          loop.wake = null;
          resolve();
        }, delay);
      };
      loop.wake = () => wakeIn(earliest());
      wakeIn(loop.isKicked ? earliest() : Math.max(ms, earliest()));
      loop.isKicked = false;
    });

  return {
    confirm(symbol, change) {
      if (loops.has(symbol) || isOver) return;
      const loop: Loop = { readAt: 0, wake: null, isKicked: false, timer: 0 };
      loops.set(symbol, loop);
      void run(symbol, loop, { ...change, seen: null, since: 0 });
    },
    kick(symbol) {
      const loop = loops.get(symbol);
      if (!loop) return;
      if (loop.wake) loop.wake();
      else loop.isKicked = true;
    },
    end() {
      isOver = true;
      loops.forEach(({ timer }) => clearSure(timer));
    },
  };
}
