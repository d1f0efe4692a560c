import type { ServerPositionRow } from '@contract/backend';
import { useTranslation } from 'react-i18next';
import { useAuth } from '@/auth/authContext';
import { dexOf, hlCoin } from '@/lib/venueCoin';
import { useDexLanes } from '@/markets/useDexLanes';
import { useMarketDirectory } from '@/markets/useMarketDirectory';
import { positionsOf } from '@/portfolio/account/useAccountLive';
import { PositionLeverageSheet } from '@/positions/actions/PositionLeverageSheet';
import { isOptimisticPositionId, isVenueRowId } from '@/positions/actions/positionRows';
import { positionStops, stoppedPct, type PositionStops } from '@/positions/card/positionStops';
import { useClosing } from '@/positions/exits/useClosing';
import { usePositionList } from '@/positions/list/usePositionList';
import { PositionSheets } from '@/positions/sheets/PositionSheets';
import type { Say } from '@/trade/toast/createTerminalToast';
import { createTapToast } from '@/trade/toast/tapToast';
import { useSettledRows } from '@/ui/controls/useSettledRows';
import { LongList } from '@/ui/frame/LongList';
import { useToast } from '@/ui/notices/toast';
import type { UnifiedMargin } from '@/venue/account/balances/useHlUnifiedMargin';
import { useSharedVenueOpenOrders } from '@/venue/orders/useSharedVenueOpenOrders';
import { cardFigures } from './cardFigures';
import { PositionCard } from './PositionCard';
import type { CardSheets } from './useCardSheets';

interface PositionCardsProps {
  /** Null while the backend has none to give: then the venue's are shown. */
  positions: readonly ServerPositionRow[] | null;
  margin: UnifiedMargin;
  /** All of them are shown as old already. */
  isDimmed: boolean;
  hidden: boolean;
  sheets: CardSheets;
}

const taps = createTapToast();
const say: Say = (kind, text, about) => {
  if (kind !== 'ok' || taps.isShown()) taps.tell(text, about);
  else useToast.getState().show(text, { title: about, placement: 'top' });
};

/** The cards of positions, and the sheets that act on them. */
export function PositionCards({ positions, margin, isDimmed, hidden, sheets }: PositionCardsProps) {
  const { t } = useTranslation('qel');
  const { walletAddress } = useAuth();
  const dexes = useDexLanes();
  const markets = useMarketDirectory();
  const list = usePositionList(markets, dexes);
  const { closeOne } = useClosing({
    shown: list.positions,
    figures: list.figures,
    isRefreshing: list.isRefreshing,
    dexes: dexes ?? [],
    markets,
    say,
  });
  const orders = useSharedVenueOpenOrders(walletAddress, dexes ?? []);
  const venueOf = new Map(positionsOf(margin).map((position) => [position.coin, position]));
  const read = margin.account || margin.ready ? 'ready' : margin.error ? 'error' : 'loading';

  /** @param pctOf how much of the position those of a kind would close */
  function stopsText(
    { tp, sl }: PositionStops,
    pctOf: (kind: keyof PositionStops) => number,
  ): string | null {
    const part = (pct: number) => (pct < 100 ? ` (${pct}%)` : '');
    const texts = [
      tp.length > 0 && t('assets.stopsTp', { px: tp.join(' / ') + part(pctOf('tp')) }),
      sl.length > 0 && t('assets.stopsSl', { px: sl.join(' / ') + part(pctOf('sl')) }),
    ];
    return texts.filter(Boolean).join(' · ') || null;
  }

  const shown = positions ?? list.positions.flatMap(({ row, isClosing }) => (isClosing ? [] : row));
  const isSettled = useSettledRows(shown.map(({ symbol }) => symbol));

  return (
    <>
      <LongList
        rows={shown}
        keyOf={({ symbol, side }) => `${symbol}|${side}`}
        renderRow={(position) => {
          const coin = hlCoin(position.symbol);
          const venue = venueOf.get(coin);
          const market = markets.get(coin);
          const { maxLeverage } = market ?? {};
          const figures = cardFigures({ position, venue, read, account: margin, maxLeverage });
          const actionable = list.positions.find(({ row }) => hlCoin(row.symbol) === coin);
          const row = actionable && !actionable.isClosing ? actionable.row : null;
          const isStored = row !== null && !isVenueRowId(row.id) && !isOptimisticPositionId(row.id);
          const sources = {
            venue: orders?.answeredAt.has(dexOf(coin) ?? '') ? orders.triggers : null,
            coin,
            long: figures.isLong,
          };
          const size = Math.abs(venue?.szi ?? Number(position.size));
          const stops = positionStops({ ...sources, stored: isStored ? row : null });
          return (
            <PositionCard
              position={position}
              venue={venue}
              figures={figures}
              isOld={!isDimmed && list.isOld(position.symbol)}
              stops={stopsText(stops, (kind) => stoppedPct(kind, size, sources))}
              szDecimals={market?.szDecimals}
              isListed={market !== undefined}
              hidden={hidden}
              row={row}
              canSetStops={isStored}
              isSettled={() => isSettled(position.symbol)}
              onOpenSheet={sheets.targets.open}
              onLeverage={(leverage) => sheets.openLeverage(position.symbol, leverage)}
            />
          );
        }}
      />
      <PositionSheets
        targets={sheets.targets}
        list={list}
        markets={markets}
        onClose={closeOne}
        say={say}
      />
      {/* From the first tap on: before it there is no market whose settings to read. */}
      {sheets.leverage && (
        <PositionLeverageSheet {...sheets.leverage} onClose={sheets.closeLeverage} />
      )}
    </>
  );
}
