import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { UserError } from '@/i18n/userError';
import { QText } from '@/ui/QText';
import { SheetShell } from '@/ui/sheets/SheetShell';
import { qel } from '@/ui/tokens';
import { useAuth } from '../authContext';
import { WalletChoice } from '../externalWallet/WalletChoice';
import type { WalletShortcut } from '../externalWallet/walletShortcuts';

interface ConnectWalletSheetProps {
  open: boolean;
  onClose: () => void;
}

/** Signs in with the wallet app that holds the key. */
export const ConnectWalletSheet = ({ open, onClose }: ConnectWalletSheetProps) => (
  <SheetShell open={open} onClose={onClose}>
    <SignIn />
  </SheetShell>
);

/**
 * A success needs no step here: the session leads on. A sheet that was closed forgets its choice,
 * but what was begun goes on, and may still sign its user in.
 */
function SignIn() {
  const { t } = useTranslation('qel');
  const { loginWithExternalWallet } = useAuth();
  async function signIn({ id }: WalletShortcut) {
    if (!(await loginWithExternalWallet(id))) throw new UserError('connect.noAccount', '');
  }
  return (
    <View style={styles.sheet}>
      <QText size={20} weight="semi" role="heading">
        {t('connect.title')}
      </QText>
      <QText size={13} color={qel.sub}>
        {t('connect.subtitle')}
      </QText>
      <WalletChoice
        connect={signIn}
        request={(wallet) => t('connect.approveIn', { wallet })}
        fallback={t('auth.couldNotSignIn')}
      />
      <QText size={12} color={qel.sub}>
        {t('connect.footnote')}
      </QText>
    </View>
  );
}

const styles = StyleSheet.create({ sheet: { gap: 12 } });
