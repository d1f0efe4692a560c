import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtNum, fmtUsd } from '@/lib/numberFormat';
import { parseDecimalInput } from '@/lib/priceFormat';
import { IS_MAINNET } from '@/settings/posture';
import { Button } from '@/ui/controls/Button';
import { Input } from '@/ui/controls/Input';
import { Text } from '@/ui/Text';
import { colors, spacing } from '@/ui/tokens';
import { Badge } from '../../kit/Badge';
import { SegmentedControl } from '../../kit/SegmentedControl';
import { ToggleChip } from '../../kit/ToggleChip';
import { ManageFrame, type ManageFrameProps } from './ManageFrame';
import { RealizedPnl } from './RealizedPnl';
import {
  isReduceTooSmall,
  isShareChosen,
  MIN_REDUCE_USD,
  NEW_REDUCE,
  reducePart,
} from './reduceEntries';
import type { PositionExit } from './usePositionExit';

interface ReduceModeProps extends ManageFrameProps {
  exit: PositionExit;
}

const SHARES = [0.25, 0.5, 1];

/** Closes a part of the position, at market or at a price. */
export function ReduceMode({ exit, ...frame }: ReduceModeProps) {
  const { t } = useTranslation('qel');
  const { size, mark, notional } = frame.position.figures;
  const { isLive, busy, refuse, close } = exit;
  const [entries, setEntries] = useState(NEW_REDUCE);
  const { type, limitPx } = entries;
  const part = reducePart(entries, notional);
  const { fraction } = part;
  const isLimit = type === 'limit';
  const isTooSmall = isLive && !isLimit && isReduceTooSmall(part, { size, mark });
  const pct = fmtNum((fraction ?? 0) * 100, 0);

  function change(next: typeof entries) {
    refuse(null);
    setEntries(next);
  }

  function confirm() {
    if (!fraction) return;
    if (!isLimit) return close({ share: fraction, limitPx: null });
    const price = parseDecimalInput(limitPx) ?? 0;
    if (!isLive) return refuse(t('manage.limitReduceTestnet'));
    if (!(price > 0)) return refuse(t('manage.enterLimitPrice'));
    close({ share: fraction, limitPx: price });
  }

  const title = !fraction
    ? t('manage.chooseAmount')
    : t(isLimit ? 'manage.placeLimitReducePct' : 'manage.reducePct', { pct });
  return (
    <ManageFrame
      {...frame}
      action={
        <Button
          title={title}
          loading={busy}
          disabled={!fraction || isTooSmall || (isLimit && !limitPx.trim())}
          onPress={confirm}
        />
      }
    >
      <SegmentedControl
        options={[
          { label: t('manage.marketOrder'), value: 'market' },
          { label: t('manage.limitOrder'), value: 'limit' },
        ]}
        value={type}
        onChange={(chosen) => change({ ...entries, type: chosen })}
      />
      <View style={styles.chips}>
        {SHARES.map((share) => (
          <ToggleChip
            key={share}
            look="share"
            label={`${share * 100}%`}
            isOn={isShareChosen(part, share)}
            onPress={() => change({ ...entries, share })}
          />
        ))}
      </View>
      <Input
        mono
        label={t('manage.customAmountUsd')}
        keyboardType="decimal-pad"
        placeholder="0"
        value={part.amount}
        onChangeText={(typed) => change({ ...entries, share: null, typed })}
      />
      {isLimit && (
        <Input
          mono
          label={t('manage.limitPriceUsd')}
          keyboardType="decimal-pad"
          placeholder={fmtNum(mark, mark < 1 ? 6 : 2)}
          value={limitPx}
          onChangeText={(text) => change({ ...entries, limitPx: text })}
        />
      )}
      {!!fraction && (
        <Text variant="label">
          {t(isLimit ? 'manage.reduceOnlyLimitFor' : 'manage.closesApprox')}
          {fmtUsd(notional * fraction)}
          {!isLimit && (
            <>
              {t('manage.realizesSep')}
              <RealizedPnl position={frame.position} share={fraction} />
            </>
          )}
        </Text>
      )}
      {isTooSmall && (
        <Text variant="caption" color={colors.margin.caution}>
          {t('manage.partialMinPrefix')}${MIN_REDUCE_USD}
          {t('manage.partialMinSuffix')}
        </Text>
      )}
      {isLive && !IS_MAINNET && <Badge tone="warning" label={t('manage.testnetReduceBadge')} />}
    </ManageFrame>
  );
}

const styles = StyleSheet.create({ chips: { flexDirection: 'row', gap: spacing.sm } });
