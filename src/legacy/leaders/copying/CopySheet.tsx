import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { attempt } from '@/core/attempt';
import { fmtNum, fmtUsd } from '@/lib/numberFormat';
import { AssetLogo } from '@/markets/icons/AssetLogo';
import { haptics } from '@/platform/haptics';
import { MOCK_TOTAL_VALUE } from '@/portfolio/preview/mockPortfolio';
import { Button } from '@/ui/controls/Button';
import { Input } from '@/ui/controls/Input';
import { useToast } from '@/ui/notices/toast';
import { Sheet, type SheetProps } from '@/ui/sheets/Sheet';
import { SheetScrollView } from '@/ui/sheets/SheetScrollView';
import { Text } from '@/ui/Text';
import { colors, radii, spacing, tint, tintOpacity } from '@/ui/tokens';
import { DetailRow } from '../../kit/DetailRow';
import type { LeaderEvent } from '../../opening/useLeaderTrade';
import { LeaderAvatar } from '../avatar/LeaderAvatar';
import { leaderByWallet } from '../builtIn/leaders';
import { canCopy, COPY_TO_COME } from '../copies/canCopy';
import { openStaleness } from '../moves/lateness';
import { amountText, typedAmount } from './copyAmounts';
import { PresetChips } from './PresetChips';

interface CopySheetProps extends Pick<SheetProps, 'open' | 'onClose'> {
  event: LeaderEvent;
}

/** Copies one trade of a leader, at the user's own size. It places nothing: it is for preview builds. */
export function CopySheet({ open, onClose, event }: CopySheetProps) {
  const leader = leaderByWallet(event.wallet);
  if (!leader) return null;
  const { handle } = leader;
  return (
    <Sheet open={open} onClose={onClose} label={`Copy ${handle}`}>
      <CopyTrade key={event.id} event={event} handle={handle} onDone={onClose} />
    </Sheet>
  );
}

interface CopyTradeProps {
  event: LeaderEvent;
  handle: string;
  onDone: () => void;
}

function CopyTrade({ event, handle, onDone }: CopyTradeProps) {
  const { market, side, leverage, riskPctOfEquity, driftCostPct } = event;
  const most = MOCK_TOTAL_VALUE * leverage;
  const [text, setText] = useState(() => amountText(most * 0.25));
  const size = typedAmount(text);
  const margin = leverage > 0 ? size / leverage : size;
  const trade = `${side === 'long' ? 'Long' : 'Short'} ${market}`;
  const isOffered = canCopy(event.wallet);

  function copy() {
    onDone();
    attempt(haptics.success);
    useToast.getState().show(`Copying ${handle} — ${fmtUsd(size)} ${market}`);
  }

  return (
    <SheetScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
      <View style={styles.header}>
        <LeaderAvatar handle={handle} size={28} />
        <AssetLogo symbol={market} size={24} />
        <Text variant="heading" role="heading" numberOfLines={1} style={styles.trade}>
          {trade} <Text variant="monoStrong">{leverage}x</Text>
        </Text>
      </View>
      {isOffered && (
        <View style={styles.box}>
          <Input
            mono
            label="Position size (USD)"
            keyboardType="decimal-pad"
            value={text}
            onChangeText={setText}
          />
          <PresetChips amount={size} most={most} onPick={setText} />
          <DetailRow name="Margin" value={`${fmtUsd(margin)} · ${leverage}x`} />
          <Text variant="caption">
            <Text variant="caption" color={colors.accent.paper}>
              {handle}
            </Text>
            {` risked ${riskPctOfEquity.toFixed(1)}% of their equity · your equity ≈ ${fmtUsd(MOCK_TOTAL_VALUE)}`}
          </Text>
        </View>
      )}
      {openStaleness(event) === 'drifted' && (
        <Text variant="label" color={colors.margin.caution} style={styles.late}>
          {`▲ You'd be down ${fmtNum(driftCostPct, 1)}% at ${leverage}x already — entering late.`}
        </Text>
      )}
      <Button title={`Copy ${trade}`} disabled={!isOffered || size <= 0} onPress={copy} />
      <Text variant="caption" style={styles.note}>
        {isOffered ? 'Copies this position at your size; you can close it any time.' : COPY_TO_COME}
      </Text>
    </SheetScrollView>
  );
}

const styles = StyleSheet.create({
  content: { gap: spacing.lg, paddingHorizontal: spacing.gutter },
  header: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  trade: { flexShrink: 1 },
  box: {
    gap: spacing.md,
    padding: spacing.lg,
    borderRadius: radii.card,
    backgroundColor: colors.bg.raised,
  },
  late: {
    padding: spacing.md,
    borderRadius: radii.button,
    backgroundColor: tint(colors.margin.caution, tintOpacity.chip),
  },
  note: { textAlign: 'center' },
});
