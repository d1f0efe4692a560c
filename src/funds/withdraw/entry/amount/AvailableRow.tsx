import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { automaticSigningAllowed, useWalletKind } from '@/auth/wallet/walletKind';
import { Touchable } from '@/ui/controls/Touchable';
import { LiveValue } from '@/ui/loading/LiveValue';
import { TapToReload } from '@/ui/loading/TapToReload';
import { useQuietStuck } from '@/ui/loading/useQuietStuck';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { ExplainedName } from './ExplainedName';
import type { Withdrawable } from './withdrawable';
import { fmtAvailable } from './withdrawAmount';

interface AvailableRowProps {
  withdrawable: Withdrawable;
  onReload: () => void;
  /** Null: the most is not known. */
  onMax: (() => void) | null;
}

export function AvailableRow({
  withdrawable: { usdc, isStale, isAwaited, isUnified, hasBuilderFunds, hasSpotFunds },
  onReload,
  onMax,
}: AvailableRowProps) {
  const { t } = useTranslation('qel');
  const wait = useQuietStuck(isAwaited, onReload);
  const comesHome = automaticSigningAllowed(useWalletKind());
  return (
    <>
      <View style={styles.row}>
        {wait.stuck ? (
          <TapToReload size={12} onPress={wait.reload} />
        ) : (
          <>
            <ExplainedName
              name={t('withdraw.available')}
              explanation={t(
                isUnified ? 'withdraw.availableExplainerUnified' : 'withdraw.availableExplainer',
              )}
            />
            <LiveValue
              size={13}
              value={usdc === null ? null : `${fmtAvailable(usdc)} USDC`}
              live={!isStale}
              style={styles.value}
            />
          </>
        )}
        <Touchable
          role="button"
          aria-label={t('withdraw.max')}
          aria-disabled={!onMax}
          disabled={!onMax}
          hitSlop={10}
          onPress={() => onMax?.()}
          style={({ pressed }) => [styles.max, !onMax ? styles.off : pressed && styles.pressed]}
        >
          <QText size={13} weight="med" color={qel.accent}>
            {t('withdraw.max')}
          </QText>
        </Touchable>
      </View>
      {hasBuilderFunds && (
        <QText size={11} color={qel.sub}>
          {t(comesHome ? 'withdraw.stockFundsReturn' : 'withdraw.hip3TransferFirst')}
        </QText>
      )}
      {hasSpotFunds && (
        <QText size={11} color={qel.sub}>
          {t('withdraw.spotTransferFirst')}
        </QText>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  value: { flexShrink: 1 },
  max: {
    height: 30,
    justifyContent: 'center',
    marginLeft: 'auto',
    paddingHorizontal: 14,
    borderRadius: 15,
    backgroundColor: qel.accentBg,
  },
  off: { opacity: 0.4 },
  pressed: { opacity: 0.7 },
});
