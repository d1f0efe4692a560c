import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAuth } from '@/auth/authContext';
import { useAwaitedApproval } from '@/auth/externalWallet/walletApproval';
import { normalizeDecimalInput } from '@/lib/priceFormat';
import { transferAmountString } from '@/lib/usdcAmount';
import { useSpotFlags } from '@/spot/flags/useSpotFlags';
import { AccentButton } from '@/ui/controls/AccentButton';
import { AmountWithMax } from '@/ui/controls/AmountWithMax';
import { Touchable } from '@/ui/controls/Touchable';
import { KV } from '@/ui/figures/KV';
import { ProblemLine } from '@/ui/figures/ProblemLine';
import { SheetForm } from '@/ui/frame/SheetForm';
import { ReloadLine } from '@/ui/loading/ReloadLine';
import { QText } from '@/ui/QText';
import { textLineHeight } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import { TransferStatus } from './TransferStatus';
import { useSpotTransfer } from './useSpotTransfer';
import { useTransferable } from './useTransferable';

interface TransferFormProps {
  /** False while the sheet leaves the screen. */
  isOpen: boolean;
  /** Where it starts out: the user may turn it round. */
  toSpot: boolean;
  typed: string;
  onType: (text: string) => void;
  onClose: () => void;
}

export function TransferForm({ isOpen, toSpot, typed, onType, onClose }: TransferFormProps) {
  const { t } = useTranslation('qel');
  const { walletAddress } = useAuth();
  const { spotEnabled } = useSpotFlags();
  const [toPerp, setToPerp] = useState(!toSpot);
  const transfer = useSpotTransfer(isOpen, () => onType(''));
  const available = useTransferable(walletAddress, toPerp, isOpen);
  const { most } = available;
  const approval = useAwaitedApproval();

  const entered = normalizeDecimalInput(typed);
  const amount = transferAmountString(entered ?? '');
  const isReady = transfer.stage === 'ready' && !transfer.isBusy;
  const isBeyond = available.amount !== undefined && Number(amount) > Number(available.amount);
  const canConfirm = isReady && Number(amount) > 0 && available.amount !== undefined && !isBeyond;
  const isInvalid = typed.trim() !== '' && entered === null;
  const names = [t('transfer.spot'), t('transfer.perp')];
  const [from, to] = toPerp ? names : names.reverse();

  function swap() {
    if (!isReady) return;
    setToPerp(!toPerp);
    transfer.clearNotice();
  }

  return (
    <SheetForm
      title={t('transfer.title')}
      right={
        <Touchable role="button" aria-label={t('transfer.close')} onPress={onClose} hitSlop={12}>
          <Ionicons name="close" size={22} color={qel.sub} />
        </Touchable>
      }
      foot={
        <AccentButton
          title={t('transfer.confirm')}
          height={44}
          busy={transfer.isBusy}
          busyTitle={approval ?? t('transfer.confirming')}
          disabled={!canConfirm}
          onPress={() => void transfer.confirm({ amount, toPerp })}
        />
      }
    >
      <View style={styles.ends}>
        <End name={t('transfer.from')} account={from!} />
        {spotEnabled ? (
          <Touchable
            role="button"
            aria-label={t('terminal.transferSwapDirection')}
            aria-disabled={!isReady}
            onPress={swap}
            hitSlop={12}
            style={styles.swap}
          >
            <Ionicons name="swap-horizontal" size={18} color={isReady ? qel.accent : qel.muted} />
          </Touchable>
        ) : (
          <Ionicons name="arrow-forward" size={16} color={qel.sub} style={styles.swap} />
        )}
        <End name={t('transfer.to')} account={to!} />
      </View>
      <KV k={t('transfer.coin')} v="USDC" />
      <AmountWithMax
        value={typed}
        onChangeText={onType}
        name={t('transfer.amount')}
        placeholder="0.00"
        invalid={isInvalid || isBeyond}
        maxTitle={t('transfer.max')}
        onMax={most === undefined ? null : () => onType(most)}
      />
      <View style={styles.problem}>
        <ProblemLine
          problem={isInvalid ? t('transfer.invalidAmount') : isBeyond && t('earn.overMax')}
        />
      </View>
      <KV
        k={t('transfer.available')}
        v={available.amount === undefined ? '…' : `${available.amount} USDC`}
      />
      <ReloadLine on={available.isFailed} onRetry={available.reload} />
      <TransferStatus {...transfer} />
    </SheetForm>
  );
}

function End({ name, account }: { name: string; account: string }) {
  return (
    <View style={styles.end}>
      <QText size={11} color={qel.sub}>
        {name}
      </QText>
      <QText size={15} weight="med" numberOfLines={1}>
        {account}
      </QText>
    </View>
  );
}

const styles = StyleSheet.create({
  ends: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 8,
    backgroundColor: qel.input,
  },
  end: { flex: 1, gap: 2 },
  // The line has its place: what stands around it must not move under the thumb.
  problem: { minHeight: textLineHeight(11), marginVertical: -6 },
  swap: { width: 32, alignItems: 'center', textAlign: 'center' },
});
