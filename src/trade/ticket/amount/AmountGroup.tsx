import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { UserError } from '@/i18n/userError';
import { InputBox } from '@/ui/controls/InputBox';
import { QelSlider, SLIDER_EDGE_INSET } from '@/ui/controls/QelSlider';
import { WithProblem } from '@/ui/figures/ProblemLine';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { FieldBubble } from '../boxes/FieldBubble';
import { withTypedAmount, type ChangeTicket } from '../ticketState';
import { AMOUNT_BOX_MAX_LENGTH, parsePctText, pctText } from './amountText';
import { SIZE_MODE_LABEL_KEY, sizingUnitFor, useOrderUnitPrefs } from './orderUnitPrefs';
import { UnitPreferenceSheet } from './UnitPreferenceSheet';

interface AmountGroupProps {
  amount: string;
  /** Where the slider stands. */
  pct: number;
  coinName: string;
  /** Stands in the empty box, unless it takes a margin. */
  name?: string;
  problem?: UserError;
  /** In a bubble above the box: why it is red. */
  lack?: string;
  /** Under the box, while nothing is wrong. */
  note?: string;
  change: ChangeTicket;
  onSliderDragging?: (dragging: boolean) => void;
}

/** How much: a number to type, or a share of what is possible. */
export function AmountGroup({
  amount,
  pct,
  coinName,
  name,
  problem,
  lack,
  note,
  change,
  onSliderDragging,
}: AmountGroupProps) {
  const { t } = useTranslation('qel');
  const { unit, sizeMode, setUnitPref } = useOrderUnitPrefs();
  const [isChoosing, setIsChoosing] = useState(false);
  const isMargin = sizingUnitFor(unit, sizeMode) === 'margin';
  return (
    <View>
      {lack !== undefined && <FieldBubble text={lack} />}
      <WithProblem problem={problem} note={note !== undefined && <NoteLine text={note} />}>
        <InputBox
          value={amount}
          onChangeText={(text) => change((ticket) => withTypedAmount(ticket, text))}
          placeholder={
            isMargin ? t(SIZE_MODE_LABEL_KEY.initialMargin) : (name ?? t('orderForm.amount'))
          }
          unit={unit === 'coin' ? coinName : 'USDC'}
          unitAccessibilityLabel={t('orderForm.unitPrefAmountUnit')}
          onUnitPress={() => setIsChoosing(true)}
          invalid={problem !== undefined || lack !== undefined}
          maxLength={AMOUNT_BOX_MAX_LENGTH}
          selectsAllOnTap={parsePctText(amount) !== null}
        />
      </WithProblem>
      <View style={styles.slider}>
        <QelSlider
          value={pct}
          onChange={(percent) => change((ticket) => ({ ...ticket, amount: pctText(percent) }))}
          onDragging={onSliderDragging}
        />
      </View>
      <UnitPreferenceSheet
        open={isChoosing}
        coin={coinName}
        unit={unit}
        sizeMode={sizeMode}
        onSelect={(chosenUnit, chosenMode) => {
          setUnitPref(chosenUnit, chosenMode);
          setIsChoosing(false);
        }}
        onClose={() => setIsChoosing(false)}
      />
    </View>
  );
}

function NoteLine({ text }: { text: string }) {
  return (
    <QText size={11} color={qel.sub} numberOfLines={1} style={styles.note}>
      {text}
    </QText>
  );
}

const styles = StyleSheet.create({
  // In the middle between the box and the slider's thumb.
  note: { top: 1.5 },
  // The line above reaches into its empty top.
  slider: { marginHorizontal: SLIDER_EDGE_INSET, marginTop: 3, marginBottom: -4 },
});
