import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtNum, fmtSignedUsd } from '@/lib/numberFormat';
import { fmtDateTime } from '@/lib/timeFormat';
import { Button } from '@/ui/controls/Button';
import { Divider } from '@/ui/Divider';
import { Text } from '@/ui/Text';
import { colors, spacing } from '@/ui/tokens';
import { pnlColor } from '../../cards/PnLText';
import { DetailRow } from '../../kit/DetailRow';
import { TallForm } from '../../kit/TallForm';
import { fmtCoinPrice } from '../../prices/coinPrice';
import type { StopTexts } from './stopsEntries';
import type { ExitReceipt } from './usePositionExit';

/** What has been done to the position. */
export type ManageOutcome = { symbol: string; szDecimals?: number; at: number } & (
  ({ kind: 'close' } & ExitReceipt) | { kind: 'stops'; texts: StopTexts }
);

interface ManageReceiptProps {
  outcome: ManageOutcome;
  onClose: () => void;
}

export function ManageReceipt({ outcome, onClose }: ManageReceiptProps) {
  const { t } = useTranslation('qel');
  return (
    <TallForm>
      <View style={styles.receipt}>
        {outcome.kind === 'stops' ? <Stops {...outcome} /> : <Exit {...outcome} />}
        <Divider />
        <Button variant="ghost" title={t('manage.done')} onPress={onClose} />
      </View>
    </TallForm>
  );
}

function Stops({ symbol, szDecimals, at, texts }: Extract<ManageOutcome, { kind: 'stops' }>) {
  const { t } = useTranslation('qel');
  const priceOf = (text: string) =>
    text.trim() ? fmtCoinPrice(text.replace(',', '.'), szDecimals) : '—';
  return (
    <>
      <Heading title={t('manage.tpslUpdated')} caption={t('manage.armedAt', { at: clock(at) })} />
      <DetailRow name={t('manage.market')} value={symbol} />
      <DetailRow name={t('manage.takeProfit')} value={priceOf(texts.tp)} />
      <DetailRow name={t('manage.stopLoss')} value={priceOf(texts.sl)} />
    </>
  );
}

function Exit({ symbol, at, result, askedPct }: Extract<ManageOutcome, { kind: 'close' }>) {
  const { t } = useTranslation('qel');
  // A size, or a time, would be that of somebody else's order.
  if (result === 'gone') {
    return (
      <>
        <Heading title={t('errors.positionClosed')} />
        <DetailRow name={t('manage.market')} value={symbol} />
      </>
    );
  }
  const isResting = result === 'resting';
  const closed = typeof result === 'object' ? (result.pct ?? 100) : null;
  const realizedPnl = typeof result === 'object' ? result.realizedPnl : undefined;
  const pct = fmtNum(closed ?? askedPct, 0);
  const title = isResting
    ? t('manage.limitReduceResting')
    : closed === null
      ? t('terminal.closeAllPartialOne', { count: 1 })
      : closed >= 100
        ? t('manage.positionClosed')
        : t('manage.reducedPct', { pct });
  return (
    <>
      <Heading
        title={title}
        caption={t(isResting ? 'manage.workingAt' : 'manage.filledAt', { at: clock(at) })}
      />
      <DetailRow name={t('manage.market')} value={symbol} />
      {(isResting || closed !== null) && (
        <DetailRow name={t(isResting ? 'manage.reducing' : 'manage.closed')} value={`${pct}%`} />
      )}
      {realizedPnl !== undefined && (
        <DetailRow
          name={t('manage.realizedPnl')}
          value={fmtSignedUsd(realizedPnl)}
          color={pnlColor(realizedPnl)}
        />
      )}
    </>
  );
}

function Heading({ title, caption }: { title: string; caption?: string }) {
  return (
    <>
      <Text variant="heading" role="heading" color={colors.text.primary}>
        {title}
      </Text>
      {caption && <Text variant="caption">{caption}</Text>}
      <Divider />
    </>
  );
}

const clock = (at: number): string => fmtDateTime(at).slice(11);

const styles = StyleSheet.create({ receipt: { gap: spacing.sm } });
