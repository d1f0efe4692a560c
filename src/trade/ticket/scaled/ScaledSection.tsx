import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { clampPriceText } from '@/lib/priceFormat';
import { InputBox } from '@/ui/controls/InputBox';
import { WithProblem } from '@/ui/figures/ProblemLine';
import { qel } from '@/ui/tokens';
import { SideCta } from '../boxes/SideCta';
import type { OrderSide } from '../intent';
import type { TicketSectionProps } from '../ticketSectionProps';
import { DistributionChoice } from './DistributionChoice';
import { readScaledTicket } from './readScaledTicket';
import { clampSizeText, freshScaledSeed, type ScaledEntries } from './scaledEntries';

/** For one size that is spread over many limit orders. They are reviewed before they are placed. */
export function ScaledSection({
  ticket,
  market,
  change,
  marketNow,
  handOn,
  refuse,
  host,
  children,
}: TicketSectionProps<'Scaled'>) {
  const { t } = useTranslation('qel');
  const { scaled } = ticket;
  const { szDecimals, coinName: coin } = market;
  const { problems, isBlocked } = readScaledTicket(scaled, market, host.symbol);

  function edit(entries: Partial<ScaledEntries>) {
    const seed = freshScaledSeed();
    change((now) => ({ ...now, scaled: { ...now.scaled, ...entries, seed } }));
  }

  function preview(side: OrderSide) {
    const { intent } = readScaledTicket(scaled, marketNow(), host.symbol);
    if (intent) handOn(side, intent);
    else refuse(t('orderForm.marketLoading'));
  }

  const box = (
    name: 'lower' | 'upper' | 'size' | 'count',
    placeholder: string,
    accept: (typed: string) => string,
  ) => (
    <WithProblem problem={problems[name]}>
      <InputBox
        value={scaled[name]}
        placeholder={placeholder}
        invalid={problems[name] !== undefined}
        onChangeText={(typed) => edit({ [name]: accept(typed) })}
      />
    </WithProblem>
  );
  const price = (typed: string) => clampPriceText(typed, szDecimals);
  const cta = (side: OrderSide, title: string, color: string) => (
    <SideCta
      title={title}
      color={color}
      held={host.busy ?? false}
      blocked={isBlocked}
      tapped={ticket.tapped === side}
      onTap={() => preview(side)}
    />
  );

  return (
    <>
      {box('lower', t('orderForm.scaledLower'), price)}
      {box('upper', t('orderForm.scaledUpper'), price)}
      {box('size', t('orderForm.scaledSize', { coin }), (typed) =>
        clampSizeText(typed, szDecimals),
      )}
      {box('count', t('orderForm.scaledCount'), (typed) => typed.replace(/\D/g, '').slice(0, 2))}
      <DistributionChoice
        distribution={scaled.distribution}
        variancePct={scaled.variancePct}
        onChange={edit}
      />
      <WithProblem problem={problems.general}>
        <View style={styles.account}>{children}</View>
      </WithProblem>
      {cta('long', t('orderForm.scaledPreviewBuy'), qel.up)}
      {cta('short', t('orderForm.scaledPreviewSell'), qel.down)}
    </>
  );
}

const styles = StyleSheet.create({ account: { gap: 8 } });
