import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { groupedDecimal } from '@/lib/groupedDecimal';
import { USDC_TOKEN_INDEX } from '@/lib/venueCoin';
import { Touchable } from '@/ui/controls/Touchable';
import { FigureSlot } from '@/ui/loading/FigureSlot';
import { asRead } from '@/ui/loading/loadPhase';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { useSpotBalances } from './useSpotBalances';

interface SpotUsdcSplitProps {
  walletAddress: string | null | undefined;
  /** In USDC; null while it is not known. */
  futuresBalance: number | null;
  /** It could not be read again. */
  isFuturesOld?: boolean;
  /** The user does not want figures to be seen. */
  hidden: boolean;
  onTransfer?: () => void;
}

const HIDDEN = '******';

/** Where the USDC of an account with two balances lies. */
export function SpotUsdcSplit({
  walletAddress,
  futuresBalance,
  isFuturesOld,
  hidden,
  onTransfer,
}: SpotUsdcSplitProps) {
  const { t } = useTranslation('qel');
  const { balances, isLoading, isError, error, refetch } = useSpotBalances(walletAddress, true);
  const { phase } = useLoadPhase(
    asRead({
      data: balances,
      loading: isLoading,
      error: isError && (error ?? true),
      retry: refetch,
    }),
  );
  const spot = balances && (balances.find(({ token }) => token === USDC_TOKEN_INDEX)?.total ?? 0);
  const figure = (amount: number | null) =>
    hidden ? HIDDEN : amount === null ? '—' : groupedDecimal(amount, 2);
  return (
    <View style={styles.row}>
      <View style={styles.cell}>
        <QText size={11} color={qel.sub}>
          {t('spotTrade.futuresBalance')}
        </QText>
        <Amount text={figure(futuresBalance)} isOld={isFuturesOld} />
      </View>
      <View style={styles.cell}>
        <QText size={11} color={qel.sub}>
          {t('spotTrade.spotBalance')}
        </QText>
        <FigureSlot phase={hidden ? 'ready' : phase} size={14} chars={7}>
          <Amount text={figure(spot)} isOld={isError} />
        </FigureSlot>
      </View>
      {onTransfer && (
        <Touchable
          role="button"
          aria-label={t('assets.transfer')}
          onPress={onTransfer}
          hitSlop={10}
          style={styles.transfer}
        >
          <Ionicons name="swap-horizontal" size={16} color={qel.accent} />
          <QText size={13} color={qel.accent}>
            {t('assets.transfer')}
          </QText>
        </Touchable>
      )}
    </View>
  );
}

/** Characters that fit beside the button on a small phone. */
const MOST_LARGE = 12;

const Amount = ({ text, isOld = false }: { text: string; isOld?: boolean }) => (
  <QText
    size={text.length > MOST_LARGE ? 12 : 14}
    weight="med"
    color={isOld ? qel.sub : qel.text}
    numberOfLines={1}
  >
    {text}
  </QText>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  cell: { flex: 1, gap: 2 },
  transfer: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
