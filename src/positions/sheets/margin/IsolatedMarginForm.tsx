import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useAuth } from '@/auth/authContext';
import { floorCents } from '@/execution/margin/marginPlan';
import { pairLabel, parseDecimalInput } from '@/lib/priceFormat';
import { dexOf } from '@/lib/venueCoin';
import { useDexLanes } from '@/markets/useDexLanes';
import { WalletMarginNote } from '@/trade/settings/WalletMarginNote';
import { AccentButton } from '@/ui/controls/AccentButton';
import { AmountWithMax } from '@/ui/controls/AmountWithMax';
import { ProblemLine } from '@/ui/figures/ProblemLine';
import { SheetForm } from '@/ui/frame/SheetForm';
import { QText } from '@/ui/QText';
import { UnderlineTabs } from '@/ui/tabs/UnderlineTabs';
import { qel } from '@/ui/tokens';
import { useHlUnifiedMargin } from '@/venue/account/balances/useHlUnifiedMargin';
import type { SheetPosition } from '../PositionSheetFrame';
import { isolatedAddMax, isolatedRemoveMax } from './marginLimits';
import type { MarginFailure } from './useMarginChange';

interface IsolatedMarginFormProps {
  position: SheetPosition;
  busy: boolean;
  /** In USDC; negative to take it back. Answers why it failed, unless that was said elsewhere. */
  onConfirm: (amountUsd: number) => Promise<MarginFailure | null | undefined>;
}

/** Adds margin to an isolated position, or takes some back. */
export function IsolatedMarginForm({ position, busy, onConfirm }: IsolatedMarginFormProps) {
  const { t } = useTranslation('qel');
  const { symbol } = position.row;
  const dexes = useDexLanes();
  const account = useHlUnifiedMargin(useAuth().walletAddress, dexes ?? []);
  const [isRemoving, setIsRemoving] = useState(false);
  const [typed, setTyped] = useState('');
  const [failure, setFailure] = useState<string | null>(null);

  const max = isRemoving
    ? isolatedRemoveMax(position.figures)
    : isolatedAddMax(dexOf(symbol), account);
  const maxCents = floorCents(max);
  const amount = parseDecimalInput(typed);
  const isValid = amount !== null && amount > 0;
  const problem =
    typed.trim() === '' || isValid
      ? null
      : t(amount === null ? 'sheets.invalidAmount' : 'sheets.amountNonZero');

  function type(text: string) {
    setTyped(text);
    setFailure(null);
  }

  async function confirm() {
    if (!isValid) return;
    setFailure(null);
    const failed = await onConfirm(isRemoving ? -amount : amount);
    if (!failed) return;
    if (failed.isAmountOver) setTyped('');
    setFailure(failed.text);
  }

  return (
    <SheetForm
      title={t('sheets.adjustMargin')}
      note={pairLabel(symbol)}
      foot={
        <AccentButton
          title={t('sheets.confirm')}
          height={44}
          busy={busy}
          busyTitle=""
          disabled={!isValid}
          onPress={() => void confirm()}
        />
      }
    >
      <UnderlineTabs
        tabs={[t('sheets.addMargin'), t('sheets.removeMargin')]}
        active={isRemoving ? 1 : 0}
        onChange={(tab) => {
          setIsRemoving(tab === 1);
          type('');
        }}
      />
      <AmountWithMax
        value={typed}
        onChangeText={type}
        placeholder={t('sheets.amount')}
        invalid={problem !== null}
        maxTitle={t('sheets.max')}
        onMax={() => type(String(maxCents / 100))}
      />
      <QText size={12} color={qel.sub}>
        {t(isRemoving ? 'sheets.maxRemovable' : 'sheets.maxAddable', {
          amt: (maxCents / 100).toFixed(2),
        })}
      </QText>
      {!isRemoving && <WalletMarginNote symbol={symbol} />}
      <ProblemLine problem={problem} />
      <ProblemLine problem={failure} />
    </SheetForm>
  );
}
