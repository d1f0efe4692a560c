import type { Leverage } from '@contract/venue';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import {
  clearAmbiguousSetting,
  readAmbiguousSettings,
} from '@/execution/intents/ambiguousSettings';
import { hlCoin } from '@/lib/venueCoin';
import { clock } from '@/platform/clock';
import { readAssetLeverageNow } from '@/venue/userAccount';
import { createConfirmations } from './confirmations';

const RECORDS_RETRY_MS = 3000;

interface DoubtListener {
  /** A change of this market is under way or in doubt already. */
  isHeld(symbol: string): boolean;
  onDoubt(symbol: string): void;
  /** Until `watchUntil` (venue time) the lost change may still be applied; null: not any more. */
  onSettled(symbol: string, watchUntil: number | null): void;
  /** All records on this device were read. */
  onRead(): void;
}

export interface DoubtfulSettings {
  /** Takes over a change whose answer was lost. */
  doubt(symbol: string, attempted: Leverage | undefined, sentAt: number): void;
  readRecords(): void;
  /** Asks the venue about this market now. */
  kick(symbol: string): void;
  end(): void;
}

/**
 * Finds out what became of this wallet's changes whose answer was lost: those that the device has
 * a record of, and those that are handed over.
 */
export function watchDoubtfulSettings(wallet: string, listener: DoubtListener): DoubtfulSettings {
  let isOver = false;
  let isReading = false;
  let isReadDue = false;
  let retry = 0;

  const { confirm, kick, end } = createConfirmations({
    read: (symbol) => readAssetLeverageNow(wallet, hlCoin(symbol)),
    onSettled(symbol, watchUntil) {
      void clearAmbiguousSetting(wallet, symbol);
      listener.onSettled(symbol, watchUntil);
    },
  });

  function doubt(symbol: string, attempted: Leverage | undefined, sentAt: number) {
    listener.onDoubt(symbol);
    confirm(symbol, { attempted, sentAt });
  }

  function readRecords() {
    isReadDue = true;
    clearSure(retry);
    if (!isReading) void readDueRecords();
  }

  async function readDueRecords() {
    isReading = true;
    while (isReadDue && !isOver) {
      isReadDue = false;
      const records = await readAmbiguousSettings(wallet).catch(() => null);
      if (isOver) break;
      if (!records) {
        retry = sureTimeout(readRecords, RECORDS_RETRY_MS);
        break;
      }
      for (const { symbol, attempted, at } of records) {
        if (!listener.isHeld(symbol)) doubt(symbol, attempted, at || clock.now());
      }
      listener.onRead();
    }
    isReading = false;
  }

  readRecords();
  return {
    doubt,
    readRecords,
    kick,
    end() {
      isOver = true;
      clearSure(retry);
      end();
    },
  };
}
