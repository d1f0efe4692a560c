import { useTranslation } from 'react-i18next';
import { useAuth } from '@/auth/authContext';
import { useWalletAppName } from '@/auth/externalWallet/walletApproval';
import { useWalletKind } from '@/auth/wallet/walletKind';
import { dexOf } from '@/lib/venueCoin';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { marginRoutingAllowed } from '@/venue/account/mode/accountMode';
import { useAccountModeSnapshot } from '@/venue/account/mode/useAccountModeSnapshot';

/**
 * Says before a change what a wallet app will be asked for it: on a builder dex its margin comes from
 * Perps. Other wallets send that without a question.
 */
export function WalletMarginNote({ symbol }: { symbol: string }) {
  const isAsked = useWalletKind() === 'external';
  return isAsked && dexOf(symbol) ? <Note /> : null;
}

function Note() {
  const { t } = useTranslation('qel');
  const { mode } = useAccountModeSnapshot(useAuth().walletAddress);
  const wallet = useWalletAppName();
  if (!marginRoutingAllowed(mode)) return null;
  return (
    <QText size={12} color={qel.sub}>
      {t('sheets.walletSendsMargin', { wallet })}
    </QText>
  );
}
