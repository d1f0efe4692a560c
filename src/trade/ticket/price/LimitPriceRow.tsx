import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { bboOptionKey } from '@/i18n/keyFamilies';
import type { UserError } from '@/i18n/userError';
import { clampPriceText, type MarketKind } from '@/lib/priceFormat';
import { InputBox, INPUT_BOX_HEIGHT } from '@/ui/controls/InputBox';
import { PickerButton } from '@/ui/controls/PickerButton';
import { WithProblem } from '@/ui/figures/ProblemLine';
import { ChoiceSheet } from '@/ui/sheets/ChoiceSheet';
import { BoxSwitch } from '../boxes/BoxSwitch';
import { OptionExplainer } from '../boxes/OptionExplainer';
import {
  withBboSwitched,
  withTypedPrice,
  type ChangeTicket,
  type PriceEntry,
} from '../ticketState';
import { BBO_OPTIONS, bboCrosses, bboDepth } from './bboPrice';

interface LimitPriceRowProps<Ticket> extends Pick<PriceEntry, 'price' | 'bboOn' | 'bboOption'> {
  szDecimals?: number;
  kind?: MarketKind;
  problem?: UserError;
  change: ChangeTicket<Ticket>;
}

/** A price to type, or one that follows the book. */
export function LimitPriceRow<Ticket extends PriceEntry>({
  price,
  bboOn,
  bboOption,
  szDecimals,
  kind,
  problem,
  change,
}: LimitPriceRowProps<Ticket>) {
  const { t } = useTranslation('qel');
  const [isChoosing, setIsChoosing] = useState(false);
  const [explaining, setExplaining] = useState<'no' | 'next' | 'now'>('no');
  const focus = (isPriceFocused: boolean) => change((ticket) => ({ ...ticket, isPriceFocused }));

  return (
    <>
      <WithProblem problem={problem}>
        <View style={styles.row}>
          {bboOn ? (
            <PickerButton
              label={t(bboOptionKey(bboOption))}
              onPress={() => setIsChoosing(true)}
              style={styles.price}
            />
          ) : (
            <InputBox
              value={price}
              onChangeText={(text) =>
                change((ticket) => withTypedPrice(ticket, clampPriceText(text, szDecimals, kind)))
              }
              placeholder={t('orderForm.pricePlaceholder')}
              unit="USDC"
              invalid={problem !== undefined}
              onFocus={() => focus(true)}
              onBlur={() => focus(false)}
              style={styles.price}
            />
          )}
          <BoxSwitch
            label={t('orderForm.bbo')}
            isOn={bboOn}
            onPress={() => change(withBboSwitched)}
          />
        </View>
      </WithProblem>
      <ChoiceSheet
        open={isChoosing}
        title={t('orderForm.bbo')}
        choices={BBO_OPTIONS.map((id) => ({
          id,
          label: t(bboOptionKey(id)),
          description: t(
            bboCrosses(id) ? 'orderForm.bboCounterpartyDesc' : 'orderForm.bboQueueDesc',
            { n: bboDepth(id) },
          ),
        }))}
        current={bboOption}
        onSelect={(chosen) =>
          change((ticket) => ({ ...ticket, bboOption: chosen, isBboPicked: true }))
        }
        onClose={() => setIsChoosing(false)}
        onClosed={() => setExplaining((wish) => (wish === 'next' ? 'now' : wish))}
        explain={{
          label: t('orderForm.bboExplainTitle'),
          onPress: () => {
            setExplaining('next');
            setIsChoosing(false);
          },
        }}
      />
      <OptionExplainer
        topic="bbo"
        open={explaining === 'now'}
        onClose={() => setExplaining('no')}
      />
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 6 },
  price: { flex: 1, height: INPUT_BOX_HEIGHT },
});
