import type { TraderReceipt } from '@contract/backend';
import { useState } from 'react';
import { ActivityIndicator, FlatList, StyleSheet, View } from 'react-native';
import { fmtUsd } from '@/lib/numberFormat';
import { PREVIEW } from '@/settings/auth';
import { shortWalletAddress } from '@/ui/figures/addressEnds';
import { Sheet, type SheetProps } from '@/ui/sheets/Sheet';
import { SheetScrollView } from '@/ui/sheets/SheetScrollView';
import { Text } from '@/ui/Text';
import { colors, hairlineWidth, spacing } from '@/ui/tokens';
import { PnLText } from '../../cards/PnLText';
import { ErrorState } from '../../kit/ErrorState';
import { readStateOf } from '../../kit/readState';
import { ToggleChip } from '../../kit/ToggleChip';
import { fmtCoinPrice } from '../../prices/coinPrice';
import { useSzDecimals } from '../../prices/useSzDecimals';
import { fmtFillTime } from './fillTime';
import { useTrackReceipts } from './trackReads';

interface ReceiptsSheetProps extends Pick<SheetProps, 'open' | 'onClose'> {
  wallet: string;
  /** What is shown first. */
  windowDays: number;
}

const RECEIPT_WINDOWS_DAYS = [30, 90];

/** The trades behind a trader's figures. */
export const ReceiptsSheet = ({ open, onClose, wallet, windowDays }: ReceiptsSheetProps) => (
  <Sheet tall open={open} onClose={onClose} label="Receipts" keepMounted={false}>
    <Receipts wallet={wallet} firstWindow={windowDays} />
  </Sheet>
);

function Receipts({ wallet, firstWindow }: { wallet: string; firstWindow: number }) {
  const [days, setDays] = useState(firstWindow);
  return (
    <View style={styles.content}>
      <View style={styles.header}>
        <Text variant="title" role="heading" style={styles.title}>
          Receipts
        </Text>
        {RECEIPT_WINDOWS_DAYS.map((window) => (
          <ToggleChip
            key={window}
            label={`${window}d`}
            isOn={window === days}
            onPress={() => setDays(window)}
          />
        ))}
      </View>
      <Text variant="caption">
        {shortWalletAddress(wallet)} · on-chain fills behind the verified stats
      </Text>
      {PREVIEW ? <Promise /> : <Fills wallet={wallet} days={days} />}
    </View>
  );
}

const Promise = () => (
  <View style={styles.promise}>
    <Text>Receipts verify on-chain with live data.</Text>
    <Text variant="caption">Every figure reproduces from the indexed on-chain fills.</Text>
  </View>
);

function Fills({ wallet, days }: { wallet: string; days: number }) {
  const read = useTrackReceipts(wallet, days);
  const { retry } = readStateOf(read);
  if (retry) return <ErrorState message="Couldn't load receipts." onRetry={retry} />;
  if (!read.data) return <ActivityIndicator color={colors.text.secondary} />;
  const fills = read.data.fills ?? [];
  if (fills.length === 0) return <Text>No fills in this window.</Text>;
  return (
    <FlatList
      data={fills}
      keyExtractor={({ fillId }) => fillId}
      renderItem={({ item }) => <Fill fill={item} />}
      renderScrollComponent={(list) => <SheetScrollView {...list} />}
    />
  );
}

function Fill({ fill }: { fill: TraderReceipt }) {
  const { coin, side, size, price, fee, closedPnl, occurredAt } = fill;
  const szDecimals = useSzDecimals(coin);
  return (
    <View style={styles.fill}>
      <View style={styles.trade}>
        <Text numberOfLines={1}>
          {coin}{' '}
          <Text variant="caption" color={side === 'buy' ? colors.side.long : colors.side.short}>
            {side}
          </Text>
        </Text>
        <Text variant="monoCaption">
          {`${size} @ ${fmtCoinPrice(price, szDecimals)} · fee ${fmtUsd(fee, 4)}`}
        </Text>
        <Text variant="caption">{fmtFillTime(occurredAt)}</Text>
      </View>
      <PnLText value={closedPnl} />
    </View>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1, gap: spacing.md, paddingHorizontal: spacing.gutter },
  header: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  title: { flex: 1 },
  promise: { gap: spacing.xs },
  fill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingVertical: spacing.md,
    borderTopWidth: hairlineWidth,
    borderTopColor: colors.border.hairline,
  },
  trade: { flex: 1, gap: 2 },
});
