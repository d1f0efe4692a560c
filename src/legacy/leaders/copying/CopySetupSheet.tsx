import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { attempt } from '@/core/attempt';
import { fmtNum, fmtUsd } from '@/lib/numberFormat';
import { haptics } from '@/platform/haptics';
import { MOCK_TOTAL_VALUE } from '@/portfolio/preview/mockPortfolio';
import { Button } from '@/ui/controls/Button';
import { Input } from '@/ui/controls/Input';
import { Divider } from '@/ui/Divider';
import { useToast } from '@/ui/notices/toast';
import { Sheet, type SheetProps } from '@/ui/sheets/Sheet';
import { Text } from '@/ui/Text';
import { colors, radii, spacing } from '@/ui/tokens';
import { SegmentedControl } from '../../kit/SegmentedControl';
import { TallForm } from '../../kit/TallForm';
import { LeaderAvatar } from '../avatar/LeaderAvatar';
import { leaderByWallet, type Leader } from '../builtIn/leaders';
import { canCopy, COPY_TO_COME } from '../copies/canCopy';
import { useCopyRelationship, useCopyStore } from '../copies/copies';
import { bpsToPct, COPY_FEE_BPS, MIN_ALLOCATION_USDC, SELF_FEE_BPS } from '../copies/copyTerms';
import {
  copyFormOf,
  copySettingsOf,
  LEVERAGE_CAP_OPTIONS,
  typedAmount,
  type CopyForm,
} from './copyAmounts';
import { PresetChips } from './PresetChips';

interface CopySetupSheetProps extends Pick<SheetProps, 'open' | 'onClose'> {
  wallet: string;
}

const LEAST = fmtUsd(MIN_ALLOCATION_USDC);

/** Begins to copy a leader's future trades, or changes on what terms. */
export function CopySetupSheet({ open, onClose, wallet }: CopySetupSheetProps) {
  const leader = leaderByWallet(wallet);
  const isCopied = !!useCopyRelationship(wallet);
  if (!leader) return null;
  const label = isCopied ? 'Adjust copy' : `Copy ${leader.handle}`;
  return (
    <Sheet tall open={open} onClose={onClose} label={label} keepMounted={false}>
      <CopySetup key={wallet} leader={leader} onDone={onClose} />
    </Sheet>
  );
}

function CopySetup({ leader, onDone }: { leader: Leader; onDone: () => void }) {
  const { handle, copiers, entry } = leader;
  const copy = useCopyRelationship(entry.wallet);
  // As it was: what is confirmed here would change the sheet's words while it slides away.
  const [isCopied] = useState(!!copy);
  const [form, setForm] = useState(() => copyFormOf(copy?.settings));
  const change = (field: Partial<CopyForm>) => setForm((before) => ({ ...before, ...field }));
  const allocation = typedAmount(form.allocation);
  const isTooSmall = allocation > 0 && allocation < MIN_ALLOCATION_USDC;
  const isOffered = canCopy(entry.wallet);

  function confirm() {
    const { adjustCopy, startCopy } = useCopyStore.getState();
    (isCopied ? adjustCopy : startCopy)(entry.wallet, copySettingsOf(form));
    onDone();
    attempt(haptics.success);
    const told = isCopied
      ? `Updated copy of ${handle}`
      : `Copying ${handle} — ${fmtUsd(allocation)} allocated`;
    useToast.getState().show(told);
  }

  return (
    <TallForm
      foot={
        <>
          <Divider />
          {isTooSmall && (
            <Text variant="caption" role="alert" color={colors.pnl.loss}>
              Minimum allocation is {LEAST}.
            </Text>
          )}
          <Button
            title={isCopied ? 'Update copy' : `Copy ${handle}`}
            disabled={!isOffered || allocation < MIN_ALLOCATION_USDC}
            onPress={confirm}
          />
          <Text variant="caption" style={styles.terms}>
            {isOffered ? FEES : COPY_TO_COME}
          </Text>
        </>
      }
    >
      <View style={styles.header}>
        <LeaderAvatar handle={handle} size={36} />
        <View style={styles.who}>
          <Text variant="heading" role="heading" numberOfLines={1}>
            {handle}
          </Text>
          <Text variant="caption">{fmtNum(copiers, 0)} copiers</Text>
        </View>
      </View>
      <Input
        mono
        label="Allocation (USDC)"
        hint={`Minimum ${LEAST}`}
        keyboardType="decimal-pad"
        value={form.allocation}
        onChangeText={(text) => change({ allocation: text })}
      />
      {isOffered && (
        <PresetChips
          amount={allocation}
          most={MOCK_TOTAL_VALUE}
          onPick={(text) => change({ allocation: text })}
        />
      )}
      {isOffered && allocation > 0 && (
        <Text variant="caption">
          {`${fmtNum((allocation / MOCK_TOTAL_VALUE) * 100, 0)}% of your balance (≈ ${fmtUsd(MOCK_TOTAL_VALUE)})`}
        </Text>
      )}
      <Text variant="caption">RISK CONTROLS</Text>
      <View style={styles.field}>
        <Text variant="label">Leverage cap</Text>
        <SegmentedControl
          options={LEVERAGE_CAP_OPTIONS}
          value={form.leverage}
          onChange={(leverage) => change({ leverage })}
        />
        <Text variant="caption">
          Mirror at no more than this leverage (Leader’s = follow theirs).
        </Text>
      </View>
      <Input
        mono
        label="Stop-loss (%)"
        hint="Optional — auto-pause if this copy draws down this much"
        keyboardType="decimal-pad"
        value={form.stopLoss}
        onChangeText={(text) => change({ stopLoss: text })}
      />
      <Input
        mono
        label="Max position (USD)"
        hint="Optional — cap any single mirrored trade"
        keyboardType="decimal-pad"
        value={form.maxPosition}
        onChangeText={(text) => change({ maxPosition: text })}
      />
      <NewTradesOnly handle={handle} />
    </TallForm>
  );
}

const FEES = `Copy fee ${bpsToPct(COPY_FEE_BPS)} per trade (includes the leader’s share). Self-directed trades are ${bpsToPct(SELF_FEE_BPS)}.`;

const NewTradesOnly = ({ handle }: { handle: string }) => (
  <View style={styles.promise}>
    <Ionicons name="checkmark-circle" size={20} color={colors.accent.paper} />
    <View style={styles.who}>
      <Text variant="label" color={colors.text.primary}>
        New trades only <Ionicons name="lock-closed" size={11} color={colors.text.muted} />
      </Text>
      <Text variant="caption">
        Copying mirrors {handle}’s future trades — their existing book and yours aren’t touched.
      </Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  who: { flex: 1, gap: 2 },
  field: { gap: spacing.sm },
  promise: {
    flexDirection: 'row',
    gap: spacing.md,
    padding: spacing.md,
    borderRadius: radii.button,
    backgroundColor: colors.bg.raised,
  },
  terms: { textAlign: 'center' },
});
