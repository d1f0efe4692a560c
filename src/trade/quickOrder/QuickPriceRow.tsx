import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { UserError } from '@/i18n/userError';
import { clampPriceText } from '@/lib/priceFormat';
import { InputBox } from '@/ui/controls/InputBox';
import { WithProblem } from '@/ui/figures/ProblemLine';
import { BoxSwitch } from '../ticket/boxes/BoxSwitch';
import { withTypedPrice, type ChangeTicket, type TicketState } from '../ticket/ticketState';

interface QuickPriceRowProps extends Pick<TicketState, 'type' | 'price'> {
  szDecimals?: number;
  problem?: UserError;
  change: ChangeTicket;
  onSwitchType: () => void;
}

/** A price of one's own, or the market's. */
export function QuickPriceRow({
  type,
  price,
  szDecimals,
  problem,
  change,
  onSwitchType,
}: QuickPriceRowProps) {
  const { t } = useTranslation('qel');
  const isMarket = type === 'Market';
  return (
    <WithProblem problem={problem}>
      <View style={styles.row}>
        <InputBox
          key={type}
          value={isMarket ? '' : price}
          onChangeText={(text) =>
            change((ticket) => withTypedPrice(ticket, clampPriceText(text, szDecimals)))
          }
          placeholder={t(isMarket ? 'quickOrder.marketPrice' : 'orderForm.pricePlaceholder')}
          editable={!isMarket}
          unit={isMarket ? undefined : 'USDC'}
          invalid={problem !== undefined}
          style={styles.price}
        />
        <BoxSwitch label={t('orderForm.typeMarket')} isOn={isMarket} onPress={onSwitchType} />
      </View>
    </WithProblem>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 6 },
  price: { flex: 1 },
});
