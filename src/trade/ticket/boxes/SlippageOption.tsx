import { useTranslation } from 'react-i18next';
import type { UserError } from '@/i18n/userError';
import { InputBox } from '@/ui/controls/InputBox';
import { WithProblem } from '@/ui/figures/ProblemLine';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { SLIPPAGE_MAX_PCT, SLIPPAGE_MIN_PCT, type SlippageRead } from '../slippage';
import type { ChangeTicket, SlippageEntry } from '../ticketState';
import { OptionCheck } from './OptionCheck';

interface SlippageOptionProps<Ticket> extends SlippageEntry {
  slippage: SlippageRead;
  problem?: UserError;
  change: ChangeTicket<Ticket>;
}

/** How far from the current price an order at market may fill. */
export function SlippageOption<Ticket extends SlippageEntry>({
  slippageOn,
  slipPct,
  slippage,
  problem,
  change,
}: SlippageOptionProps<Ticket>) {
  const { t } = useTranslation('qel');
  return (
    <>
      <OptionCheck
        topic="slippage"
        checked={slippageOn}
        label={t('orderForm.slippageTolerance')}
        onPress={() => change((now) => ({ ...now, slippageOn: !now.slippageOn }))}
      />
      {slippage.active && (
        <WithProblem problem={problem} note={<SlippageLine slippage={slippage} />}>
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
