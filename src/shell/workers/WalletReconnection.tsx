/*
 * Asks the user to connect an external wallet again. The sheet keeps no state of its own: whether
 * it is open follows from the missed-wallet note and the stored session of the signed-in address.
 * Its content can also be shown elsewhere, and it reports no success to its parent, which has to
 * notice the new session itself.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAuth } from '@/auth/authContext';
import { useExternalWalletSession } from '@/auth/externalWallet/externalWalletSessions';
import { forgetMissedWallet, useIsWalletMissed } from '@/auth/externalWallet/missedWallet';
import { WalletChoice } from '@/auth/externalWallet/WalletChoice';
import { shortWalletAddress } from '@/ui/figures/addressEnds';
import { QText } from '@/ui/QText';
import { SheetShell } from '@/ui/sheets/SheetShell';
import { qel } from '@/ui/tokens';

/** Comes when a wallet app should have signed and has ended its session, which lasts for days only. */
export function WalletReconnectionSheet() {
  const { walletAddress } = useAuth();
  const session = useExternalWalletSession(walletAddress);
  const isMissed = useIsWalletMissed(walletAddress);
  // A miss alone does not open the sheet while a session exists, and an undefined session keeps it
  // shut too. Closing it forgets the miss; otherwise it would stay open.
  return (
    <SheetShell open={isMissed && session === null} onClose={forgetMissedWallet}>
      {walletAddress && <WalletReconnection wallet={walletAddress} />}
    </SheetShell>
  );
}

/** Whoever shows it goes on by itself once the wallet is connected. */
export function WalletReconnection({ wallet }: { wallet: string }) {
  const { t } = useTranslation('qel');
  return (
    <View style={styles.content}>
      <QText size={20} weight="semi" role="heading">
        {t('account:wallet.reconnect')}
      </QText>
      <QText size={14} color={qel.sub}>
        {t('account:wallet.reconnectHint', { addr: shortWalletAddress(wallet) })}
      </QText>
      <WalletChoice
        connect={async ({ id }) => {
          // Imported when a wallet is chosen, not when the sheet is drawn. A failed import rejects
          // `connect` just as a failed reconnection does.
          const { reconnectExternalWallet } = await import('@/auth/externalWallet/externalLogin');
          await reconnectExternalWallet(id, wallet);
        }}
        request={(name) => t('connect.approveAgainIn', { wallet: name })}
        fallback={t('terminal.somethingWentWrong')}
      />
    </View>
  );
}

const styles = StyleSheet.create({ content: { gap: 12 } });
