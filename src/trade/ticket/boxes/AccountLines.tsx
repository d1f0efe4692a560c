import { useTranslation } from 'react-i18next';
import { availableCents } from '@/lib/usdcAmount';
import { Touchable } from '@/ui/controls/Touchable';
import { KV } from '@/ui/figures/KV';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { OrderFormProps } from '../orderFormProps';
import { AddButton } from './AddButton';

type AccountLinesProps = Pick<
  OrderFormProps,
  'avbl' | 'avblStale' | 'notice' | 'earnHint' | 'onEarnHint' | 'onAddFunds'
>;

/** What the account has for the order. */
export function AccountLines({
  avbl,
  avblStale,
  notice,
  earnHint,
  onEarnHint,
  onAddFunds,
}: AccountLinesProps) {
  const { t } = useTranslation('qel');
  return (
    <>
      {notice !== undefined && (
        <QText size={11} color={qel.sub}>
          {notice}
        </QText>
      )}
      <KV
        k={t('orderForm.avbl')}
        v={avbl === null ? '—' : `${availableCents(avbl).toFixed(2)} USDC`}
        muted={avblStale}
        right={onAddFunds && <AddButton label={t('terminal.addFunds')} onPress={onAddFunds} />}
      />
      {earnHint && (
        <Touchable role="button" aria-label={earnHint} onPress={onEarnHint} hitSlop={4}>
          <QText size={11} color={qel.sub}>
            {earnHint}
          </QText>
        </Touchable>
      )}
    </>
  );
}
