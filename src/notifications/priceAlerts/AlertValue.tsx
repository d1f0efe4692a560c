import type { PriceAlertPriceType, PriceAlertType } from '@contract/backend';
import { useLayoutEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtPct } from '@/lib/numberFormat';
import { fmtPriceFor, parseDecimalInput } from '@/lib/priceFormat';
import { AlertText } from '@/ui/AlertText';
import { InputBox } from '@/ui/controls/InputBox';
import { QText } from '@/ui/QText';
import { textLineHeight } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import { useStableCallback } from '@/ui/useStableCallback';
import { AlertField } from './AlertField';
import { useAlertPrices } from './AlertPricesProvider';
import { isPercentType } from './priceAlertOptions';
import {
  alreadyNoteFor,
  approxUsdText,
  decimalsHint,
  prefillValue,
  valueHint,
  type AlertValueCheck,
} from './priceAlertValue';
import type { AlertRefusal } from './usePriceAlertForm';

interface AlertValueProps {
  value: string;
  check: AlertValueCheck;
  alertType: PriceAlertType;
  priceType: PriceAlertPriceType;
  szDecimals?: number;
  /** The user has typed here: the box is not filled any more. */
  isTouched: boolean;
  refusal: AlertRefusal | null;
  onType: (value: string) => void;
  onPrefill: (value: string) => void;
}

/** The price or percent to wait for, and what has to be said about it. */
export function AlertValue(props: AlertValueProps) {
  const { value, check, alertType, szDecimals, isTouched, refusal, onType, onPrefill } = props;
  const { t } = useTranslation('qel');
  const refusalText = {
    limit: () => t('alerts.limitReached'),
    decimals: () => decimalsHint(szDecimals, t),
    failed: () => t('alerts.createFailed'),
  };
  const hint = check.ok ? null : valueHint(check.reason, alertType, szDecimals, t);
  const problem = refusal ? refusalText[refusal]() : hint;

  return (
    <AlertField title={t('alerts.value')}>
      <InputBox
        name={t('alerts.value')}
        hidesName
        placeholder="0"
        value={value}
        onChangeText={onType}
        unit={isPercentType(alertType) ? '%' : undefined}
        invalid={problem !== null}
        selectsAllOnTap={!isTouched}
      />
      <View style={styles.notes}>
        <ValueGuide {...props} />
        <AlreadyNote {...props} />
        {problem && <AlertText size={12}>{problem}</AlertText>}
      </View>
      {!isTouched && value === '' && <Prefill {...props} onPrefill={onPrefill} />}
    </AlertField>
  );
}

/** Waits for the first price. */
function Prefill({ alertType, priceType, szDecimals, onPrefill }: AlertValueProps) {
  const prices = useAlertPrices();
  const text = prices.isCurrent ? prefillValue(alertType, priceType, prices, szDecimals) : '';
  const fill = useStableCallback(onPrefill);
  useLayoutEffect(() => {
    if (text) fill(text);
  }, [text, fill]);
  return null;
}

function ValueGuide({ value, alertType, priceType, szDecimals }: AlertValueProps) {
  const { t } = useTranslation('qel');
  const prices = useAlertPrices();
  const price = prices[priceType];

  function guide(): string {
    if (!isPercentType(alertType)) return approxUsdText(parseDecimalInput(value), szDecimals);
    if (alertType === 'change_24h_over') {
      return t('alerts.current24hChange', { change: fmtPct(prices.change) });
    }
    return t('alerts.basePrice', { price: price > 0 ? fmtPriceFor(price, szDecimals) : '—' });
  }

  const text = guide();
  return text ? (
    <QText size={12} color={qel.sub}>
      {text}
    </QText>
  ) : null;
}

function AlreadyNote({ check, alertType, priceType }: AlertValueProps) {
  const { t } = useTranslation('qel');
  const prices = useAlertPrices();
  const already = alreadyNoteFor(alertType, check.ok ? check.amount : null, prices[priceType]);
  return already ? (
    <QText size={12}>
      {t(already === 'above' ? 'alerts.alreadyAbove' : 'alerts.alreadyBelow')}
    </QText>
  ) : null;
}

// The first price brings a value and its line: what stands below must not move for it.
const styles = StyleSheet.create({ notes: { minHeight: textLineHeight(12) } });
