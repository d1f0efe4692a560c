import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { AssetLogo } from '@/markets/icons/AssetLogo';
import { HIDDEN_MONEY } from '@/portfolio/figureText';
import { Touchable } from '@/ui/controls/Touchable';
import { SkelText } from '@/ui/loading/SkelText';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { fmtApy, fmtUsdc2 } from '../figures/earnFormats';

interface EarnProductProps {
  /** A fraction; absent while it is not known. */
  yearlyRate: number | undefined;
  isRateAwaited: boolean;
  supplied: number | null;
  hidden: boolean;
  onPress: () => void;
}

/** The one product: USDC that can be taken back at any time. */
export function EarnProduct({
  yearlyRate,
  isRateAwaited,
  supplied,
  hidden,
  onPress,
}: EarnProductProps) {
  const { t } = useTranslation('qel');
  const lent = supplied ? ` · ${hidden ? HIDDEN_MONEY : fmtUsdc2(supplied)} USDC` : '';
  return (
    <View>
      <QText size={15} weight="semi" role="heading">
        {t('earn.explore')}
      </QText>
      <View style={styles.heads}>
        <QText size={11} color={qel.sub}>
          {t('earn.coin')}
        </QText>
        <QText size={11} color={qel.sub}>
          {t('earn.estApy')}
        </QText>
      </View>
      <Touchable
        role="button"
        aria-label={`USDC ${t('earn.flexible')}`}
        onPress={onPress}
        style={({ pressed }) => [styles.row, pressed && styles.pressed]}
      >
        <AssetLogo symbol="USDC" size={34} />
        <View style={styles.name}>
          <QText size={15} weight="semi">
            USDC
          </QText>
          <QText size={12} color={qel.sub} numberOfLines={1}>
            {t('earn.flexible') + lent}
          </QText>
        </View>
        {isRateAwaited ? (
          <SkelText size={15} chars={5} />
        ) : (
          <QText size={15} weight="med" color={yearlyRate === undefined ? qel.sub : qel.up}>
            {fmtApy(yearlyRate)}
          </QText>
        )}
        <Ionicons name="chevron-forward" size={16} color={qel.sub} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  heads: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 12 },
  name: { flex: 1, minWidth: 0, gap: 2 },
  pressed: { opacity: 0.75 },
});
