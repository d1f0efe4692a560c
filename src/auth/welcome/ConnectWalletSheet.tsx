import Ionicons from '@expo/vector-icons/Ionicons';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { UserError } from '@/i18n/userError';
import { userMessage } from '@/i18n/userMessage';
import { Touchable } from '@/ui/controls/Touchable';
import { useAction } from '@/ui/controls/useAction';
import { loadFailureKind } from '@/ui/loading/loadFailure';
import { QText } from '@/ui/QText';
import { SheetShell } from '@/ui/sheets/SheetShell';
import { textLineHeight } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import { useAuth } from '../authContext';
import { warmWalletConnect } from '../externalWallet/walletConnectClient';
import { WALLET_SHORTCUTS, type WalletShortcut } from '../externalWallet/walletShortcuts';

interface ConnectWalletSheetProps {
  open: boolean;
  onClose: () => void;
}

/** Signs in with the wallet app that holds the key. */
export const ConnectWalletSheet = ({ open, onClose }: ConnectWalletSheetProps) => (
  <SheetShell open={open} onClose={onClose}>
    <WalletChoice />
  </SheetShell>
);

/**
 * A success needs no step here: the session leads on. A sheet that was closed forgets its choice,
 * but what was begun goes on, and may still sign its user in.
 */
function WalletChoice() {
  const { t } = useTranslation('qel');
  const { loginWithExternalWallet } = useAuth();
  const [chosen, setChosen] = useState<WalletShortcut | null>(null);
  const signIn = useAction(async (wallet: WalletShortcut) => {
    setChosen(wallet);
    if (!(await loginWithExternalWallet(wallet.id))) throw new UserError('connect.noAccount', '');
  });
  useEffect(warmWalletConnect, []);

  return (
    <View style={styles.sheet}>
      <QText size={20} weight="semi" role="heading">
        {t('connect.title')}
      </QText>
      <QText size={13} color={qel.sub}>
        {t('connect.subtitle')}
      </QText>
      <View>
        {WALLET_SHORTCUTS.map((wallet) => (
          <WalletRow
            key={wallet.id}
            name={wallet.name}
            state={!signIn.busy ? 'free' : wallet === chosen ? 'busy' : 'held'}
            onPress={() => void signIn.run(wallet)}
          />
        ))}
      </View>
      <View style={styles.status} aria-live="polite">
        {signIn.busy && (
          <QText size={13}>{t('connect.approveIn', { wallet: chosen?.name ?? '' })}</QText>
        )}
        {signIn.error !== null && (
          <QText size={13} color={qel.down} role="alert">
            {isRefusal(signIn.error)
              ? t('connect.cancelled', { wallet: chosen?.name ?? '' })
              : userMessage(readable(signIn.error), t, t('auth.couldNotSignIn'), {
                  venueReasons: false,
                })}
          </QText>
        )}
      </View>
      <QText size={12} color={qel.sub}>
        {t('connect.footnote')}
      </QText>
    </View>
  );
}

/** Of the connection, or of the message that signs in. */
const isRefusal = (error: unknown): boolean =>
  error instanceof UserError && error.code === 'walletSignCancelled';

/** The network's own words tell nobody what to do. */
const readable = (error: unknown): unknown =>
  loadFailureKind(error).kind === 'network' ? null : error;

interface WalletRowProps {
  name: string;
  /** "held": another wallet is asked. */
  state: 'free' | 'busy' | 'held';
  onPress: () => void;
}

function WalletRow({ name, state, onPress }: WalletRowProps) {
  const isFree = state === 'free';
  return (
    <Touchable
      role="button"
      aria-label={name}
      aria-busy={state === 'busy'}
      aria-disabled={!isFree}
      disabled={!isFree}
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        pressed && styles.pressed,
        state === 'held' && styles.held,
      ]}
    >
      <QText size={15} weight="med">
        {name}
      </QText>
      <Ionicons
        name={state === 'busy' ? 'ellipsis-horizontal' : 'chevron-forward'}
        size={18}
        color={qel.sub}
        aria-hidden
      />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: 12 },
  row: {
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: qel.line,
  },
  pressed: { opacity: 0.7 },
  held: { opacity: 0.4 },
  // Room for the longest on a small phone: the wallets must not move under the thumb.
  status: { minHeight: 3 * textLineHeight(13) },
});
