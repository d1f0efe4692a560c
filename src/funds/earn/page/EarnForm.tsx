import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { availableCents } from '@/lib/usdcAmount';
import { AccentButton } from '@/ui/controls/AccentButton';
import { AmountWithMax } from '@/ui/controls/AmountWithMax';
import { DarkButton } from '@/ui/controls/DarkButton';
import { KV } from '@/ui/figures/KV';
import { ProblemLine } from '@/ui/figures/ProblemLine';
import { SheetForm } from '@/ui/frame/SheetForm';
import { QText } from '@/ui/QText';
import { UnderlineTabs } from '@/ui/tabs/UnderlineTabs';
import { textLineHeight } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import { estDailyEarnings, isRedeemAll, wholeCents } from '../figures/earnFigures';
import { fmtApy, fmtEarnUsdc, fmtUsdc2 } from '../figures/earnFormats';
import { prepareEarn } from '../lending/ledgerSnapshot';
import type { EarnRequest } from '../lending/runEarnAction';
import { earnAmount } from './earnAmount';

export interface EarnFormProps {
  wallet: string | null;
  /** A fraction; absent while it is not known. */
  supplyYearlyRate: number | undefined;
  /** USDC that can be lent; null while it is not known. */
  subscribeMax: number | null;
  /** What "Max" leaves of it. */
  subscribeReserve?: number;
  redeemMax: number | null;
  /** False: what was lent can only be taken back. */
  canSubscribe: boolean;
  /** An earlier request is still under way. */
  busy: boolean;
  onConfirm: (request: EarnRequest) => void;
}

type EarnOp = EarnRequest['op'];

const PARTS = [25, 50, 75, 100];

export function EarnForm({
  wallet,
  supplyYearlyRate,
  subscribeMax,
  subscribeReserve = 0,
  redeemMax,
  canSubscribe,
  busy,
  onConfirm,
}: EarnFormProps) {
  const { t } = useTranslation('qel');
  const ops: EarnOp[] = canSubscribe ? ['subscribe', 'redeem'] : ['redeem'];
  // Whether USDC can be lent may only be known, or change, while the sheet is open. What was typed
  // for one direction must never be sent in the other.
  const [entry, setEntry] = useState<{ op: EarnOp; typed: string }>({ op: ops[0]!, typed: '' });
  useEffect(() => {
    if (wallet) prepareEarn(wallet);
  }, [wallet]);

  const op = ops.includes(entry.op) ? entry.op : 'redeem';
  const typed = op === entry.op ? entry.typed : '';
  const setTyped = (text: string) => setEntry({ op, typed: text });
  const maximum = op === 'subscribe' ? subscribeMax : redeemMax;
  const most = (maximum ?? 0) - (op === 'subscribe' ? subscribeReserve : 0);
  const { amount, problem } = earnAmount(typed, maximum);
  const fill = (percent: number) =>
    setTyped(wholeCents(Math.min(((maximum ?? 0) * percent) / 100, most)));
  const daily =
    amount === null || supplyYearlyRate === undefined
      ? '—'
      : `≈ ${fmtEarnUsdc(estDailyEarnings(amount, supplyYearlyRate))} USDC`;

  function confirm() {
    if (amount === null) return;
    const all = op === 'redeem' && isRedeemAll(amount, maximum ?? 0);
    // The box has cut off the fraction of a cent that comes with everything.
    onConfirm({ op, amountUsdc: all ? maximum! : amount, all });
  }

  return (
    <SheetForm
      title={`USDC · ${t('earn.flexible')}`}
      note={`${t('earn.estApy')} ${fmtApy(supplyYearlyRate)}`}
      foot={
        <AccentButton
          title={t(`earn.${op}`)}
          height={44}
          busy={busy}
          busyTitle={t('earn.working')}
          disabled={amount === null}
          onPress={confirm}
        />
      }
    >
      <UnderlineTabs
        tabs={ops.map((name) => t(`earn.${name}`))}
        active={ops.indexOf(op)}
        onChange={(index) => setEntry({ op: ops[index]!, typed: '' })}
      />
      <AmountWithMax
        value={typed}
        onChangeText={setTyped}
        placeholder={t('sheets.amount')}
        invalid={problem !== null}
        maxTitle={t('sheets.max')}
        onMax={maximum === null ? null : () => fill(100)}
      />
      <View style={styles.parts}>
        {PARTS.map((percent) => (
          <DarkButton
            key={percent}
            title={`${percent}%`}
            height={32}
            disabled={maximum === null}
            onPress={() => fill(percent)}
            style={styles.part}
          />
        ))}
      </View>
      <View style={styles.limit}>
        <QText size={12} color={qel.sub} numberOfLines={1} adjustsFontSizeToFit>
          {t(op === 'subscribe' ? 'earn.available' : 'earn.redeemable', {
            // Rounded up it could be typed, and would be refused.
            amt: fmtUsdc2(maximum && availableCents(maximum)),
          })}
        </QText>
        <ProblemLine problem={problem && t(problem as 'earn.overMax')} />
      </View>
      <KV k={t('earn.estDaily')} v={daily} />
      <QText size={11} color={qel.sub}>
        {t('earn.flexibleNote')}
      </QText>
    </SheetForm>
  );
}

const styles = StyleSheet.create({
  parts: { flexDirection: 'row', gap: 8 },
  part: { flex: 1 },
  // The line with the problem has its place: what stands below must not move under the thumb.
  limit: { gap: 4, minHeight: textLineHeight(12) + 4 + textLineHeight(11) },
});
