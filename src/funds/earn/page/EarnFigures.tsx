import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { HideSwitch } from '@/portfolio/balances/HideSwitch';
import { HIDDEN_MONEY } from '@/portfolio/figureText';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { fmtSignedUsdc, fmtUsdc2 } from '../figures/earnFormats';
import { interestColor } from '../figures/interestColor';

interface EarnFiguresProps {
  /** In USDC; null while they are not known. */
  supplied: number | null;
  yesterday: number | null;
  total: number | null;
  hidden: boolean;
}

/** What is lent, and what it has earned. */
export function EarnFigures({ supplied, yesterday, total, hidden }: EarnFiguresProps) {
  const { t } = useTranslation('qel');
  return (
    <View style={styles.figures}>
      <HideSwitch label={t('earn.estAssets')} />
      <QText size={30} weight="semi" numberOfLines={1} adjustsFontSizeToFit testID="earn-assets">
        {supplied !== null && hidden ? HIDDEN_MONEY : fmtUsdc2(supplied)}
        <QText size={14} color={qel.sub}>
          {'  USDC'}
        </QText>
      </QText>
      <View style={styles.earnings}>
        <Interest label={t('earn.yesterday')} amount={yesterday} hidden={hidden} />
        <Interest label={t('earn.totalEarnings')} amount={total} hidden={hidden} />
      </View>
    </View>
  );
}

interface InterestProps {
  label: string;
  amount: number | null;
  hidden: boolean;
}

const Interest = ({ label, amount, hidden }: InterestProps) => (
  <View style={styles.interest}>
    <QText size={11} color={qel.sub} numberOfLines={1} adjustsFontSizeToFit>
      {label}
    </QText>
    <QText
      size={14}
      weight="med"
      color={interestColor(hidden ? null : amount)}
      numberOfLines={1}
      adjustsFontSizeToFit
    >
      {hidden ? HIDDEN_MONEY : fmtSignedUsdc(amount)}
    </QText>
  </View>
);

const styles = StyleSheet.create({
  figures: { gap: 4 },
  earnings: { flexDirection: 'row', gap: 12, marginTop: 12 },
  interest: { flex: 1, gap: 2 },
});
