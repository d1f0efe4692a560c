import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { ExplainedTopic } from '@/i18n/keyFamilies';
import { InputBox } from '@/ui/controls/InputBox';
import { QCheck } from '@/ui/controls/QCheck';
import { WithProblem } from '@/ui/figures/ProblemLine';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { SLIPPAGE_MAX_PCT, SLIPPAGE_MIN_PCT, type SlippageRead } from '../slippage';
import type { BoxProblems } from '../ticketBoxes';
import { withReduceOnlySwitched, type ChangeTicket, type TicketState } from '../ticketState';
import { OptionExplainer } from './OptionExplainer';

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
        <QCheck
          checked={slippageOn}
          label={t('orderForm.slippageTolerance')}
          onPress={() => change((now) => ({ ...now, slippageOn: !now.slippageOn }))}
          onLabelPress={explain('slippage')}
        />
      )}
      {slippage.active && (
        <WithProblem problem={problems.slippage} note={<SlippageLine slippage={slippage} />}>
          <InputBox
            value={slipPct}
            onChangeText={(text) => change((now) => ({ ...now, slipPct: text }))}
            name={t('orderForm.slippageTolerance')}
            placeholder="0.5"
            unit="%"
            invalid={slippage.field.state === 'invalid'}
          />
        </WithProblem>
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
        <>
          <WithProblem problem={problems.tp}>
            <InputBox
              value={tp}
              onChangeText={(text) => change((now) => ({ ...now, tp: text }))}
              placeholder={t('tpsl.tpTrigger')}
              unit="USDC"
              invalid={problems.tp !== undefined}
            />
          </WithProblem>
          <WithProblem problem={problems.sl}>
            <InputBox
              value={sl}
              onChangeText={(text) => change((now) => ({ ...now, sl: text }))}
              placeholder={t('tpsl.slTrigger')}
              unit="USDC"
              invalid={problems.sl !== undefined}
            />
          </WithProblem>
        </>
      )}
      <OptionExplainer topic={topic} open={isExplaining} onClose={() => setIsExplaining(false)} />
    </>
  );
}

/** What the order will use, which is not always what was typed. */
function SlippageLine({ slippage: { effectivePct, clamped } }: { slippage: SlippageRead }) {
  const { t } = useTranslation('qel');
  if (effectivePct === undefined) return null;
  return (
    <>
      <QText size={11} color={qel.sub}>
        {t('orderForm.slippageEffective', { pct: effectivePct })}
      </QText>
      {clamped && (
        <QText size={11} color={qel.down}>
          {clamped === 'max'
            ? t('orderForm.slippageClampMax', { pct: SLIPPAGE_MAX_PCT })
            : t('orderForm.slippageClampMin', { pct: SLIPPAGE_MIN_PCT })}
        </QText>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  // Side by side where there is room: each line less brings the side buttons nearer.
  switches: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 14, rowGap: 8 },
});
