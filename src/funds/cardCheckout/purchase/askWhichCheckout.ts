import { t } from '@/i18n/translator';
import { fmtUsd } from '@/lib/numberFormat';
import { ask } from '@/platform/dialogs';

/** Whoever wants another checkout beside an open one has to know that both may be charged. */
export const askWhichCheckout = (openUsd: number): Promise<'open' | 'another' | null> =>
  ask({
    title: t('qel:deposit.previousPurchaseOpen'),
    message: t('qel:deposit.startAnotherBody', { provider: 'Crossmint' }),
    buttons: [
      { key: 'open', label: t('qel:withdraw.onrampBackToOpen', { amount: fmtUsd(openUsd) }) },
      { key: 'another', label: t('qel:deposit.startAnother') },
    ],
    dismissible: true,
  });
