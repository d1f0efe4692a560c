import { useTranslation } from 'react-i18next';
import { useAuth } from '@/auth/authContext';
import { sessionWatch } from '@/core/intentSession';
import { useOrderSession } from '@/execution/permission/useOrderSession';
import { confirmExit } from '@/execution/session/confirmExit';
import { endTwap, type RunningTwap } from '@/execution/twap/endTwap';
import { userMessage } from '@/i18n/userMessage';
import type { Say } from '../../toast/createTerminalToast';
import { sayAbout } from '../../toast/sayAbout';

/** Ends a TWAP, if the user still wants that when asked, and tells how it went. Never fails. */
export function useTwapCancel(sayAnywhere: Say): (twap: RunningTwap) => Promise<void> {
  const { t } = useTranslation('qel');
  const user = useAuth();
  const openSession = useOrderSession();
  return async (twap) => {
    const isSameUser = sessionWatch();
    const owner = await confirmExit(user, {
      title: t('twap.endConfirmTitle'),
      message: t('twap.endConfirmBody'),
      confirm: t('twap.end'),
    });
    if (!owner) return;
    const say = sayAbout(sayAnywhere, `TWAP · ${t('twap.end')}`, twap.symbol);
    try {
      const outcome = await endTwap(twap, openSession(owner));
      if (!isSameUser() || outcome === 'busy') return;
      if (outcome === 'ended') say('ok', t('twap.endedToast'));
      else say('info', t('twap.checkingShort'));
    } catch (error) {
      if (isSameUser()) say('err', userMessage(error, t, t('terminal.somethingWentWrong')));
    }
  };
}
