import { useTranslation } from 'react-i18next';
import type { OrderListRow } from '@/core/overlay/overlay';
import { bracketKindOf } from '@/execution/stops/bracketTriggers';
import { hlCoin } from '@/lib/venueCoin';
import { symbolForCoin, type MarketDirectory } from '@/markets/marketDirectory';
import { rowActionBusy } from '@/positions/actions/rowActions';
import type { PositionSheetTargets } from '@/positions/actions/sheetTargets';
import type { NamedOrder } from '@/positions/exits/cancelOrders';
import type { ShownOrders } from '@/positions/list/orderRounds';
import type { ShownPosition } from '@/positions/list/positionRounds';
import type { OrderList } from '@/positions/list/useOrderList';
import type { EditedOrder } from '@/trade/editOrder/useOrderEdit';
import { PanelButton } from '@/ui/controls/PanelButton';
import { PanelToolbar } from '@/ui/controls/PanelToolbar';
import { useSettledRows } from '@/ui/controls/useSettledRows';
import { LongList } from '@/ui/frame/LongList';
import { useStableCallback } from '@/ui/useStableCallback';
import type { BasicOrderRow, TriggerOrderRow } from '@/venue/orders/openOrderRows';
import { BasicOrderCard } from './BasicOrderCard';
import { ConditionalOrderCard } from './ConditionalOrderCard';
import { dbBasicRow, venueBasicRow } from './orderRows';
import { OrdersEmpty } from './OrdersEmpty';
import { OrderTabs } from './OrderTabs';

export type OrderKind = 'basic' | 'trigger';
const KINDS: readonly OrderKind[] = ['basic', 'trigger'];

interface OrdersPanelProps {
  list: OrderList;
  /** Those that the user wants to see. */
  displayed: ShownOrders;
  /** Their stops are among the orders. */
  positions: readonly ShownPosition[];
  markets: MarketDirectory;
  kind: OrderKind;
  onKind: (kind: OrderKind) => void;
  hidesOthers: boolean;
  onToggleOthers: () => void;
  /** The orders that are being cancelled, by venue order id. */
  pending: ReadonlySet<string>;
  onCancel: (order: NamedOrder) => void;
  /** The order whose change is on its way, by venue order id. */
  updatingId: string | null;
  onEdit: (order: EditedOrder) => void;
  onOpenSheet: PositionSheetTargets['open'];
  isCancellingAll: boolean;
  onCancelAll: () => void;
}

export function OrdersPanel({
  list,
  displayed,
  positions,
  markets,
  kind,
  onKind,
  hidesOthers,
  onToggleOthers,
  pending,
  onCancel,
  updatingId,
  onEdit,
  onOpenSheet,
  isCancellingAll,
  onCancelAll,
}: OrdersPanelProps) {
  const { t } = useTranslation('qel');
  const { listed, venueOnly, conditional } = displayed;
  const isHeld = list.state === 'answered' || list.state === 'stale';
  const countText = (count: number) => (isHeld ? count : '—');
  const basicCount = listed.length + venueOnly.length;
  const isEmpty = (kind === 'basic' ? basicCount : conditional.length) === 0;
  const isBasicSettled = useSettledRows([
    ...listed.map(({ id, venueOrderId }) => venueOrderId || id),
    ...venueOnly.map(({ oid }) => String(oid)),
  ]);
  const isConditionalSettled = useSettledRows(conditional.map(({ oid }) => String(oid)));
  const cancelSettled = useStableCallback((order: NamedOrder) => {
    const isRowSettled = kind === 'basic' ? isBasicSettled : isConditionalSettled;
    if (isRowSettled(order.venueOrderId)) onCancel(order);
  });
  const editSettled = useStableCallback((order: EditedOrder) => {
    if (isBasicSettled(order.venueOrderId)) onEdit(order);
  });
  const positionOf = ({ coin }: TriggerOrderRow) =>
    positions.find(({ row, isClosing }) => !isClosing && hlCoin(row.symbol) === coin)?.row;
  const editStopSettled = useStableCallback((order: TriggerOrderRow) => {
    const position = positionOf(order);
    if (!position || !isConditionalSettled(String(order.oid))) return;
    if (!rowActionBusy('tpsl', [position.symbol])) onOpenSheet('tpsl', position);
  });
  const decimalsOf = (symbol: string) => markets.get(hlCoin(symbol))?.szDecimals;

  function basicOrder(row: OrderListRow | BasicOrderRow) {
    if (!('oid' in row)) return dbBasicRow(row, list.venue, t, decimalsOf(row.symbol));
    const symbol = symbolForCoin(markets, row.coin);
    return venueBasicRow(row, symbol, t, decimalsOf(symbol));
  }

  return (
    <>
      <OrderTabs
        titles={[
          t('terminal.basicTab', { count: countText(basicCount) }),
          t('terminal.conditionalTab', { count: countText(conditional.length) }),
        ]}
        active={KINDS.indexOf(kind)}
        onChange={(index) => onKind(KINDS[index]!)}
        isStale={list.state === 'stale'}
      />
      <PanelToolbar hidesOthers={hidesOthers} onToggle={onToggleOthers}>
        <PanelButton
          title={t('terminal.cancelAll')}
          busy={isCancellingAll}
          disabled={isEmpty}
          dimmed={isEmpty || list.isRefreshing}
          onPress={onCancelAll}
        />
      </PanelToolbar>
      {isEmpty && (
        <OrdersEmpty
          label={t('terminal.noOpenOrders')}
          isWaiting={list.isWaiting}
          onReload={list.onReload}
          isRetrying={list.isRetrying}
        />
      )}
      {kind === 'basic' ? (
        <LongList
          rows={[...listed, ...venueOnly]}
          keyOf={(row) => ('oid' in row ? `vb-${row.oid}` : row.id)}
          renderRow={(row) => {
            const order = basicOrder(row);
            return (
              <BasicOrderCard
                {...order}
                isCancelling={pending.has(order.venueOrderId ?? '')}
                onCancel={cancelSettled}
                isUpdating={order.venueOrderId !== null && order.venueOrderId === updatingId}
                onEdit={editSettled}
              />
            );
          }}
        />
      ) : (
        <LongList
          rows={conditional}
          keyOf={({ oid }) => String(oid)}
          renderRow={(order) => {
            const symbol = symbolForCoin(markets, order.coin);
            return (
              <ConditionalOrderCard
                order={order}
                symbol={symbol}
                szDecimals={decimalsOf(symbol)}
                isCancelling={pending.has(String(order.oid))}
                onCancel={cancelSettled}
                onEditStop={bracketKindOf(order) && positionOf(order) ? editStopSettled : undefined}
              />
            );
          }}
        />
      )}
    </>
  );
}
