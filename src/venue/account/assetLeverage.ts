import type { Leverage } from '@contract/venue';
import { createStore } from 'zustand/vanilla';
import { inTime } from '@/core/timers/inTime';
import { recordOf } from '@/lib/checks';
import { createListeners } from '@/lib/listeners';
import { isRecord } from '@/lib/record';
import { accept } from '../answers';
import type { VenueConnection } from '../connection/createConnection';
import type { InfoReadOptions } from '../connection/infoReads';
import type { TimerId } from '../connection/time';
import type { Live } from '../live';
import { onOrderSurface, orderSurfaceInFront } from '../screen/orderSurfaces';
import type { AccountInfo } from './accountInfo';
import { LIVE_ACCOUNT_READ } from './liveRead';
import { marginModeOf } from './marginMode';

/** Margin mode and leverage (1 or more) that the venue will use for the next order in a coin. */
export type AssetLeverage = Leverage;

const LEVERAGE_RETRY_MS = 4000;
/** It may be changed on another device, and nothing tells of it. */
const LEVERAGE_EVERY_MS = 30_000;
/** An order that would go by an older one has it read again. */
const LEVERAGE_FRESH_MS = 3000;
/** For so long it waits for the answer: on a busy day the price goes on without it. */
const LEVERAGE_CHECK_MS = 500;
/** For so long a ticket that opens shows what was known last, until it has read anew. */
const LEVERAGE_KNOWN_MS = 60_000;

export interface ShownLeverage {
  value: AssetLeverage | null;
  /** False: not known yet. */
  settled: boolean;
}

export interface AssetLeverages {
  fetchAssetLeverage(user: string, coin: string, options?: InfoReadOptions): Promise<AssetLeverage>;
  /** Reads, and tells the screens what came, unless they learned something newer meanwhile. */
  readAssetLeverageNow(
    user: string,
    coin: string,
    options?: InfoReadOptions,
  ): Promise<AssetLeverage>;
  /**
   * Before an order: what another device has set since the screens were told. Null when that is
   * nothing, and when nobody can tell in time: an order waits for no silent venue.
   */
  leverageSetElsewhere(user: string, coin: string): Promise<AssetLeverage | null>;
  /** The venue has just accepted this leverage: it wins over every read that is out. */
  noteConfirmedAssetLeverage(user: string, coin: string, leverage: AssetLeverage): void;
  liveAssetLeverage(user: string, coin: string): Live<ShownLeverage>;
  /** The app has come back to the front: what a ticket shows may be another setting by now. */
  resumeLeverages(): void;
}

const UNSETTLED: ShownLeverage = { value: null, settled: false };

type AssetLeverageNeeds = Pick<AccountInfo, 'postAccountInfo'> &
  Pick<VenueConnection, 'time' | 'isAppActive' | 'onVenueBack'>;

export function createAssetLeverages({
  postAccountInfo,
  time,
  isAppActive,
  onVenueBack,
}: AssetLeverageNeeds): AssetLeverages {
  const { subscribe, tell } = createListeners<[user: string, coin: string, AssetLeverage]>();
  const { subscribe: onResume, tell: resumeLeverages } = createListeners();
  const known = new Map<string, { leverage: AssetLeverage; at: number }>();
  let confirmations = 0;

  const keyOf = (user: string, coin: string) => `${user.toLowerCase()} ${coin}`;
  const remember = (user: string, coin: string, leverage: AssetLeverage) =>
    void known.set(keyOf(user, coin), { leverage, at: time.now() });
  function knownLately(user: string, coin: string): ShownLeverage {
    const last = known.get(keyOf(user, coin));
    const isLate = !last || time.now() - last.at >= LEVERAGE_KNOWN_MS;
    return isLate ? UNSETTLED : { value: last.leverage, settled: true };
  }

  const fetchAssetLeverage: AssetLeverages['fetchAssetLeverage'] = async (user, coin, options) =>
    parseAssetLeverage(
      await postAccountInfo({ type: 'activeAssetData', user, coin }, options, 'activeAssetData'),
    );

  /** All screens learn it, or an order could go by what one has read and another does not show. */
  function publish(user: string, coin: string, leverage: AssetLeverage) {
    remember(user, coin, leverage);
    tell(user, coin, leverage);
  }

  function noteConfirmedAssetLeverage(user: string, coin: string, leverage: AssetLeverage) {
    confirmations += 1;
    publish(user, coin, leverage);
  }

  const readAssetLeverageNow: AssetLeverages['readAssetLeverageNow'] = async (
    user,
    coin,
    options,
  ) => {
    const before = confirmations;
    const leverage = await fetchAssetLeverage(user, coin, options);
    if (confirmations === before) noteConfirmedAssetLeverage(user, coin, leverage);
    return leverage;
  };

  return {
    fetchAssetLeverage,
    noteConfirmedAssetLeverage,
    readAssetLeverageNow,
    resumeLeverages,
    async leverageSetElsewhere(user, coin) {
      const told = known.get(keyOf(user, coin));
      if (!told || time.now() - told.at < LEVERAGE_FRESH_MS) return null;
      const { type, value } = told.leverage;
      const read = readAssetLeverageNow(user, coin, LIVE_ACCOUNT_READ);
      const now = await inTime(read, LEVERAGE_CHECK_MS, () => new Error('late')).catch(() => null);
      return now && (now.type !== type || now.value !== value) ? now : null;
    },
    liveAssetLeverage(user, coin) {
      const state = createStore<ShownLeverage>(() => UNSETTLED);

      function start() {
        // The app may hold back its reads for up to a minute, and nobody can order without it.
        state.setState(knownLately(user, coin), true);
        if (!user || !coin) return () => {};
        let timer: TimerId | null = null;
        // Raised by whatever makes the answer that is awaited worthless.
        let turn = 0;
        let isRead = false;

        const readIn = (waitMs: number) => {
          timer = time.timeout(() => void read(), waitMs);
        };

        async function read() {
          const own = turn;
          timer = null;
          // While nobody sees it, or could order by it, that counts as a read without an answer.
          const isInFront = orderSurfaceInFront();
          // Nobody can order without it: it may use the room that is left to exits.
          const options = { ...LIVE_ACCOUNT_READ, forExits: isInFront && !isRead };
          const leverage =
            isAppActive() && (!isRead || isInFront)
              ? await fetchAssetLeverage(user, coin, options).catch(() => null)
              : null;
          if (own !== turn) return;
          if (!leverage) return readIn(LEVERAGE_RETRY_MS);
          isRead = true;
          publish(user, coin, leverage);
        }

        function stopReading() {
          turn += 1;
          time.clear(timer);
          timer = null;
        }

        const stopListening = subscribe((otherUser, otherCoin, leverage) => {
          if (otherCoin !== coin || otherUser.toLowerCase() !== user.toLowerCase()) return;
          stopReading();
          state.setState({ value: leverage, settled: true }, true);
          readIn(LEVERAGE_EVERY_MS);
        });
        function readNow() {
          if (timer === null) return; // one is out
          time.clear(timer);
          void read();
        }
        const readIfMissing = () => {
          if (!isRead) readNow();
        };
        const endings = [
          onVenueBack(readIfMissing),
          onOrderSurface(readIfMissing),
          onResume(readNow),
        ];
        void read();
        return () => {
          stopListening();
          endings.forEach((end) => end());
          stopReading();
        };
      }

      return { state, start };
    },
  };
}

function parseAssetLeverage(answer: unknown): AssetLeverage {
  const sent = isRecord(answer) && isRecord(answer.leverage) ? answer.leverage : {};
  const leverage = { type: marginModeOf(sent.type), value: sent.value };
  return accept(leverage, isLeverage, 'activeAssetData');
}

const isLeverage = recordOf<AssetLeverage>({
  type: (mode) => mode !== null,
  value: (value) => Number.isFinite(value) && (value as number) >= 1,
});
