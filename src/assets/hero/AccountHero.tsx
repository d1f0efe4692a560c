import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { AccountSpot } from '@/portfolio/account/useAccountSpot';
import { Touchable } from '@/ui/controls/Touchable';
import { isBuilt } from '@/ui/frame/isBuilt';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import type { LoadPhase, LoadPhaseState } from '@/ui/loading/loadPhase';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { UnifiedMargin } from '@/venue/account/balances/useHlUnifiedMargin';
import { TodayLine } from './TodayLine';
import { TotalValue } from './TotalValue';

const HISTORY_PAGE = '/qasset-detail';

interface AccountHeroProps {
  margin: UnifiedMargin;
  spot: AccountSpot;
  /** Of the total. */
  phase: LoadPhase;
  /** The load that has failed. */
  failure: LoadPhaseState<number> | null;
  hidden: boolean;
  onToggleHidden: () => void;
}

/** What the account is worth, and what today has brought. */
export function AccountHero({
  margin,
  spot,
  phase,
  failure,
  hidden,
  onToggleHidden,
}: AccountHeroProps) {
  const { t } = useTranslation('qel');
  return (
    <View style={styles.hero}>
      <View style={styles.figures}>
        <Touchable
          role="switch"
          aria-label={t('home.estTotalValueUsdc')}
          aria-checked={!hidden}
          onPress={onToggleHidden}
          hitSlop={12}
          style={styles.label}
        >
          <QText size={12} color={qel.sub}>
            {t('home.estTotalValueUsdc')}
          </QText>
          <Ionicons name={hidden ? 'eye-off-outline' : 'eye-outline'} size={16} color={qel.sub} />
        </Touchable>
        <TotalValue margin={margin} spot={spot} phase={phase} hidden={hidden} />
        <TodayLine margin={margin} failure={failure} hidden={hidden} />
      </View>
      {isBuilt(HISTORY_PAGE) && (
        <Touchable
          role="button"
          aria-label="Balance history"
          onPress={() => pushGuarded(HISTORY_PAGE)}
          hitSlop={12}
        >
          <Ionicons name="time-outline" size={22} color={qel.text} />
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  hero: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  figures: { flex: 1, gap: 4 },
  label: { flexDirection: 'row', alignItems: 'center', gap: 6, alignSelf: 'flex-start' },
});
