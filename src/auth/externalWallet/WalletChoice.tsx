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
import { textLineHeight } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import { warmWalletConnect } from './walletConnectClient';
import { WALLET_SHORTCUTS, type WalletShortcut } from './walletShortcuts';

interface WalletChoiceProps {
  /** Ends when the wallet's user has answered, which may take minutes. */
  connect: (wallet: WalletShortcut) => Promise<unknown>;
  /** What its user has to do there. */
  request: (walletName: string) => string;
  /** Said of a failure that has no words of its own. */
  fallback: string;
}

/** The wallet apps, and how the one that was chosen answers. */
export function WalletChoice({ connect, request, fallback }: WalletChoiceProps) {
  const { t } = useTranslation('qel');
  const [chosen, setChosen] = useState<WalletShortcut | null>(null);
  const connecting = useAction(async (wallet: WalletShortcut) => {
    setChosen(wallet);
    await connect(wallet);
  });
  useEffect(warmWalletConnect, []);

  const name = chosen?.name ?? '';
  return (
    <>
      <View>
        {WALLET_SHORTCUTS.map((wallet) => (
          <WalletRow
            key={wallet.id}
            name={wallet.name}
            state={!connecting.busy ? 'free' : wallet === chosen ? 'busy' : 'held'}
            onPress={() => void connecting.run(wallet)}
          />
        ))}
      </View>
      <View style={styles.status} aria-live="polite" collapsable={false}>
        {connecting.busy && <QText size={13}>{request(name)}</QText>}
        {connecting.error !== null && (
          <QText size={13} color={qel.down}>
            {isRefusal(connecting.error)
              ? t('connect.cancelled', { wallet: name })
              : userMessage(readable(connecting.error), t, fallback, { venueReasons: false })}
          </QText>
        )}
      </View>
    </>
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
