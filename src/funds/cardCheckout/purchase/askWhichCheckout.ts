import { t } from '@/i18n/translator';
import { fmtUsd } from '@/lib/numberFormat';
import { ask } from '@/platform/dialogs';

/** Whoever wants another checkout beside an open one has to know that both may be charged. */
export async function askWhichCheckout(openUsd: number | null): Promise<'open' | 'another' | null> {
  const choice = await ask({
    title: t('qel:deposit.previousPurchaseOpen'),
    message: t('qel:deposit.startAnotherBody', { provider: 'Crossmint' }),
    buttons: [
      openUsd === null
        ? { key: 'back', label: t('qel:withdraw.back'), kind: 'cancel' }
        : { key: 'open', label: t('qel:withdraw.onrampBackToOpen', { amount: fmtUsd(openUsd) }) },
      { key: 'another', label: t('qel:deposit.startAnother') },
    ],
    dismissible: true,
  });
  return choice === 'back' ? null : choice;
}
