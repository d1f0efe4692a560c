import { useTranslation } from 'react-i18next';
import { useAuth } from '../authContext';
import { useIsWalletAsked } from './externalSignRequests';
import { useExternalWalletSession } from './externalWalletSessions';

/** The app that holds the user's own wallet: "MetaMask". */
export function useWalletAppName(): string {
  const { t } = useTranslation('qel');
  const session = useExternalWalletSession(useAuth().walletAddress);
  return session?.peerName ?? t('approval.yourWallet');
}

/** "Approve in MetaMask". */
export function useApprovalText(): string {
  const { t } = useTranslation('qel');
  return t('approval.cta', { wallet: useWalletAppName() });
}

/** The same for as long as that app waits for its user; null at any other time. */
export function useAwaitedApproval(): string | null {
  const text = useApprovalText();
  return useIsWalletAsked() ? text : null;
}
