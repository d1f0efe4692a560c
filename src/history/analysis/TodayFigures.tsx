import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useTodayPnl } from '@/portfolio/today/useTodayPnl';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { UnifiedMargin } from '@/venue/account/balances/useHlUnifiedMargin';
import { fmtMoney, fmtShare, shownFigure, signColor } from './analysisText';

interface TodayFiguresProps {
  margin: UnifiedMargin;
  hidden: boolean;
  onToggleHidden: () => void;
}

/** Drawn again with every mark of an open position. */
export function TodayFigures({ margin, hidden, onToggleHidden }: TodayFiguresProps) {
  const { t } = useTranslation('qel');
  const { pnl, pct, source } = useTodayPnl(margin);
  const known = pnl === null ? 'loading' : source;
  const color = signColor(pnl ?? 0);
  const share = shownFigure(known, fmtShare(pct), {
    hidden,
    color: pct === null ? qel.sub : color,
  });
  const money = shownFigure(known, fmtMoney(pnl ?? 0), { hidden, color });
  return (
    <View style={styles.today}>
      <Touchable
        role="switch"
        aria-label={t('pnl.todaysPnl')}
        aria-checked={!hidden}
        onPress={onToggleHidden}
        hitSlop={12}
        style={styles.label}
      >
        <QText size={12} color={qel.sub}>
          {t('pnl.todaysPnl')}
        </QText>
        <Ionicons name={hidden ? 'eye-off-outline' : 'eye-outline'} size={16} color={qel.sub} />
      </Touchable>
      <QText size={28} weight="semi" color={share.color} numberOfLines={1}>
        {share.value}
      </QText>
      <QText size={13} weight="med" color={money.color} testID="analysis-today">
        {money.value}
      </QText>
    </View>
  );
}

const styles = StyleSheet.create({
  today: { gap: 2 },
  label: { flexDirection: 'row', alignItems: 'center', gap: 6, alignSelf: 'flex-start' },
});
