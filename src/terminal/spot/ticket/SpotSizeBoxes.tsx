import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { UserError } from '@/i18n/userError';
import type { ChangeTicket } from '@/trade/ticket/ticketState';
import { InputBox } from '@/ui/controls/InputBox';
import { QelSlider, SLIDER_EDGE_INSET } from '@/ui/controls/QelSlider';
import { WithProblem } from '@/ui/figures/ProblemLine';
import { ChoiceSheet } from '@/ui/sheets/ChoiceSheet';
import type { SpotTicket } from './spotTicket';
import { withUnit, type SpotTicketState } from './spotTicketState';

interface SpotSizeBoxesProps {
  ticket: SpotTicketState;
  reading: SpotTicket;
  /** Names of the coin and of what it is paid with. */
  base: string;
  quote: string;
  problem?: UserError;
  change: ChangeTicket<SpotTicketState>;
  onSliderDragging: (dragging: boolean) => void;
}

/** How much: in coins, in what they cost, or as a share of what there is. Each shows the others. */
export function SpotSizeBoxes({
  ticket: { type, entry, unit },
  reading,
  base,
  quote,
  problem,
  change,
  onSliderDragging,
}: SpotSizeBoxesProps) {
  const { t } = useTranslation('qel');
  const [isChoosing, setIsChoosing] = useState(false);
  const isMarket = type === 'Market';

  const box = (by: 'amount' | 'total', isLeading: boolean) => {
    const isAmount = by === 'amount';
    const label = isAmount
      ? t('spotTrade.amountLabel', { base })
      : t('spotTrade.totalLabel', { quote });
    const shown = problem !== undefined && isLeading ? problem : undefined;
    return (
      <WithProblem problem={shown}>
        <InputBox
          value={entry.by === by ? entry.text : ((isAmount ? reading.size : reading.quote) ?? '')}
          onChangeText={(text) => change((now) => ({ ...now, entry: { by, text } }))}
          placeholder={isMarket ? t('spotTrade.total') : label}
          name={label}
          unit={isMarket ? (isAmount ? base : quote) : undefined}
          unitAccessibilityLabel={t('spotTrade.totalUnitTitle')}
          onUnitPress={isMarket ? () => setIsChoosing(true) : undefined}
          invalid={shown !== undefined}
        />
      </WithProblem>
    );
  };
  const slider = (
    <View style={styles.slider}>
      <QelSlider
        value={entry.by === 'slider' ? entry.percent : Math.round(reading.impliedPct ?? 0)}
        onChange={(percent) => change((now) => ({ ...now, entry: { by: 'slider', percent } }))}
        onDragging={onSliderDragging}
      />
    </View>
  );

  if (!isMarket) {
    return (
      <View>
        {box('amount', entry.by !== 'total')}
        {slider}
        {box('total', entry.by === 'total')}
      </View>
    );
  }
  return (
    <View>
      {box(unit === 'base' ? 'amount' : 'total', true)}
      {slider}
      <ChoiceSheet
        open={isChoosing}
        title={t('spotTrade.totalUnitTitle')}
        choices={[
          { id: 'quote', label: quote },
          { id: 'base', label: base },
        ]}
        current={unit}
        onSelect={(chosen) => change((now) => withUnit(now, chosen))}
        onClose={() => setIsChoosing(false)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  // The line above reaches into its empty top.
  slider: { marginHorizontal: SLIDER_EDGE_INSET, marginBottom: -4 },
});
