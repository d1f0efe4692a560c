import { t } from '@/i18n/translator';
import { ask } from '@/platform/dialogs';

/** Null when the question goes without an answer. */
export const askMoveToPerps = (amount: string): Promise<'mute' | 'later' | 'move' | null> =>
  ask({
    title: t('qel:assets.moveToFuturesTitle'),
    message: t('qel:assets.moveToFuturesBody', { amount }),
    // The first one stands out.
    buttons: [
      { key: 'move', label: t('qel:assets.moveToFuturesMove') },
      { key: 'later', label: t('qel:assets.moveToFuturesNotNow'), kind: 'cancel' },
      { key: 'mute', label: t('qel:assets.moveToFuturesDontAsk') },
    ],
  });
