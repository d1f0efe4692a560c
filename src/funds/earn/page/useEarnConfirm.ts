import { router } from 'expo-router';
import { useAuth } from '@/auth/authContext';
import { sessionWatch } from '@/core/intentSession';
import { t } from '@/i18n/translator';
import { useToast } from '@/ui/notices/toast';
import { getEarnProgress } from '../action/earnProgress';
import { earnFailure } from '../action/submitEarnAction';
import { useEarnAction } from '../action/useEarnAction';
import type { EarnRequest } from '../lending/runEarnAction';
import { earnDoneText } from './earnDone';

/** Starts what was confirmed and shows its progress at once. Its end is told on whatever page. */
export function useEarnConfirm(): (request: EarnRequest) => void {
  const runAction = useEarnAction();
  const { walletAddress } = useAuth();
  return (request) => {
    // The second of two quick taps.
    if (getEarnProgress(walletAddress)?.status === 'running') return;
    const isSameUser = sessionWatch();
    const tell = (text: string) => {
      if (isSameUser()) useToast.getState().show(text, { placement: 'top' });
    };
    runAction(request).then(
      (result) => tell(earnDoneText(result, t)),
      (error: unknown) => tell(earnFailure(error, t)),
    );
    router.push('/qelearn-history');
  };
}
