import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { SlippageRead } from '../slippage';
import type { BoxProblems } from '../ticketBoxes';
import type { ChangeTicket, TicketState } from '../ticketState';
import { OptionCheck } from './OptionCheck';
import { ReduceOnlyCheck } from './ReduceOnlyCheck';
import { SlippageOption } from './SlippageOption';
import { TpslBoxes } from './TpslBoxes';

interface TicketOptionsProps {
  ticket: TicketState;
  slippage: SlippageRead;
  problems: BoxProblems;
  change: ChangeTicket;
}

export function TicketOptions({ ticket, slippage, problems, change }: TicketOptionsProps) {
  const { t } = useTranslation('qel');
  const { type, slippageOn, slipPct, tpslOn, tp, sl, reduceOnly } = ticket;

  return (
    <>
      {type === 'Market' && (
        <SlippageOption
          slippageOn={slippageOn}
          slipPct={slipPct}
          slippage={slippage}
          problem={problems.slippage}
          change={change}
        />
      )}
      <View style={styles.switches}>
        {type !== 'Conditional' && (
          <OptionCheck
            topic="tpsl"
            checked={tpslOn}
            label={t('orderForm.tpsl')}
            onPress={() => change((now) => ({ ...now, tpslOn: !now.tpslOn }))}
          />
        )}
        <ReduceOnlyCheck reduceOnly={reduceOnly} change={change} />
      </View>
      {type !== 'Conditional' && tpslOn && (
        <TpslBoxes
          tp={tp}
          sl={sl}
          problems={problems}
          onType={(box, text) => change((now) => ({ ...now, [box]: text }))}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  // Side by side where there is room: each line less brings the side buttons nearer.
  switches: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 14, rowGap: 8 },
});
