import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { ExplainedTopic } from '@/i18n/keyFamilies';
import { QCheck } from '@/ui/controls/QCheck';
import type { SlippageRead } from '../slippage';
import type { BoxProblems } from '../ticketBoxes';
import { withReduceOnlySwitched, type ChangeTicket, type TicketState } from '../ticketState';
import { OptionExplainer } from './OptionExplainer';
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
  const [topic, setTopic] = useState<ExplainedTopic>('reduceOnly');
  const [isExplaining, setIsExplaining] = useState(false);
  const explain = (asked: ExplainedTopic) => () => {
    setTopic(asked);
    setIsExplaining(true);
  };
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
          <QCheck
            checked={tpslOn}
            label={t('orderForm.tpsl')}
            onPress={() => change((now) => ({ ...now, tpslOn: !now.tpslOn }))}
            onLabelPress={explain('tpsl')}
          />
        )}
        <QCheck
          checked={reduceOnly}
          label={t('orderForm.reduceOnly')}
          onPress={() => change(withReduceOnlySwitched)}
          onLabelPress={explain('reduceOnly')}
        />
      </View>
      {type !== 'Conditional' && tpslOn && (
        <TpslBoxes
          tp={tp}
          sl={sl}
          problems={problems}
          onType={(box, text) => change((now) => ({ ...now, [box]: text }))}
        />
      )}
      <OptionExplainer topic={topic} open={isExplaining} onClose={() => setIsExplaining(false)} />
    </>
  );
}

const styles = StyleSheet.create({
  // Side by side where there is room: each line less brings the side buttons nearer.
  switches: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 14, rowGap: 8 },
});
