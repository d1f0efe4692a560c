import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAuth } from '@/auth/authContext';
import { abortAllExternalSignRequests } from '@/auth/externalWallet/externalSignRequests';
import { useExternalWalletSession } from '@/auth/externalWallet/externalWalletSessions';
import { warmWalletConnect } from '@/auth/externalWallet/walletConnectClient';
import { queryClient } from '@/core/cache/queryClient';
import { builderFeeQuery } from '@/execution/permission/builderFee';
import { useProvisionAgent } from '@/execution/permission/useProvisionAgent';
import { UserError } from '@/i18n/userError';
import { userMessage } from '@/i18n/userMessage';
import { MAX_BUILDER_FEE_PERCENT } from '@/signing/actions/orderBuilder';
import { AlertText } from '@/ui/AlertText';
import { AccentButton } from '@/ui/controls/AccentButton';
import { useAction } from '@/ui/controls/useAction';
import { QText } from '@/ui/QText';
import { SheetShell } from '@/ui/sheets/SheetShell';
import { textLineHeight } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import { WalletReconnection } from './WalletReconnection';

interface ExternalApprovalSheetProps {
  open: boolean;
  /** Everything is approved, or the user does not want to now. */
  onDone: () => void;
}

/** Has a wallet app approve, once, what this device needs to trade without it. */
export const ExternalApprovalSheet = ({ open, onDone }: ExternalApprovalSheetProps) => (
  <SheetShell open={open} onClose={onDone}>
    <Approval onDone={onDone} />
  </SheetShell>
);

function Approval({ onDone }: Pick<ExternalApprovalSheetProps, 'onDone'>) {
  const { t } = useTranslation('qel');
  const { walletAddress } = useAuth();
  const session = useExternalWalletSession(walletAddress);
  const wallet = session?.peerName ?? t('approval.yourWallet');
  const { ensure } = useProvisionAgent();
  const [isReconnecting, setIsReconnecting] = useState(false);
  const approve = useAction(async () => {
    // Whoever taps has missed what the wallet was asked before, and would wait two minutes for it.
    abortAllExternalSignRequests();
    if ((await ensure()) !== 'approved')
      throw new UserError('approval.pending', 'Not approved yet.');
    // A refused fee holds up nothing else, so nobody has told of it.
    const fee = await queryClient.fetchQuery({ ...builderFeeQuery, staleTime: 0 }).catch(() => {
      throw new UserError('terminal.somethingWentWrong', 'The builder fee could not be read.');
    });
    if (fee.status !== 'approved') {
      throw new UserError('approval.feeNotApproved', 'The builder fee was not approved.');
    }
    onDone();
  });
  const isWaiting = useRef(false);
  useEffect(() => {
    isWaiting.current = approve.busy;
  }, [approve.busy]);
  useEffect(
    () => () => {
      // The next order would wait for this question, and fill two minutes after its tap.
      if (isWaiting.current) abortAllExternalSignRequests();
    },
    [],
  );
  // It finds out whether the wallet still knows this device.
  useEffect(warmWalletConnect, []);

  const failure =
    approve.error !== null && userMessage(approve.error, t, t('terminal.somethingWentWrong'));
  if (session === null && isReconnecting && walletAddress) {
    return <WalletReconnection wallet={walletAddress} />;
  }
  const problem = session === null ? t('approval.noSession') : failure;
  return (
    // Takes the focus unseen: after a reload a browser would draw a ring around the button.
    <View tabIndex={-1} style={styles.sheet}>
      <QText size={20} weight="semi" role="heading">
        {t('approval.title')}
      </QText>
      <QText size={14} color={qel.sub}>
        {t('approval.body', { wallet })}
      </QText>
      {[
        t('approval.agentLine'),
        t('approval.feeLine', { pct: String(MAX_BUILDER_FEE_PERCENT) }),
      ].map((line) => (
        <View key={line} style={styles.line}>
          <View style={styles.dot} />
          <QText size={14} style={styles.text}>
            {line}
          </QText>
        </View>
      ))}
      <View style={styles.problem}>{problem && <AlertText size={13}>{problem}</AlertText>}</View>
      {session === null ? (
        <AccentButton
          title={t('account:wallet.reconnect')}
          height={48}
          textSize={15}
          onPress={() => setIsReconnecting(true)}
        />
      ) : (
        <AccentButton
          title={t('approval.cta', { wallet })}
          busyTitle={t('approval.working', { wallet })}
          busy={approve.busy}
          disabled={!session && !approve.busy}
          height={48}
          textSize={15}
          onPress={() => void approve.run()}
        />
      )}
    </View>
  );
}

const DOT = 6;

const styles = StyleSheet.create({
  // A browser draws its ring whatever the width, unless the style is told too.
  sheet: { gap: 12, outlineStyle: 'solid', outlineWidth: 0 },
  line: { flexDirection: 'row', gap: 10 },
  dot: {
    width: DOT,
    height: DOT,
    borderRadius: DOT / 2,
    marginTop: (textLineHeight(14) - DOT) / 2,
    backgroundColor: qel.accent,
  },
  text: { flex: 1 },
  // Its place is kept: the button below must not move under the thumb.
  problem: { minHeight: 2 * textLineHeight(13), justifyContent: 'flex-end' },
});
