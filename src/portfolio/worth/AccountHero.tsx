import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { AccountSpot } from '@/portfolio/account/useAccountSpot';
import { HideSwitch } from '@/portfolio/balances/HideSwitch';
import type { LoadPhase, LoadPhaseState } from '@/ui/loading/loadPhase';
import type { UnifiedMargin } from '@/venue/account/balances/useHlUnifiedMargin';
import { TodayLine } from './TodayLine';
import { TotalValue } from './TotalValue';

interface AccountHeroProps {
  margin: UnifiedMargin;
  spot: AccountSpot;
  lent: number | null;
  isLentOld: boolean;
  /** Of the total. */
  phase: LoadPhase;
  /** The load that has failed. */
  failure: LoadPhaseState<number> | null;
  hidden: boolean;
  /** Behind the total, where there is room. */
  unit?: string;
  /** Beside the total. */
  children: ReactNode;
}

/** What the account is worth, and what today has brought. */
export function AccountHero({
  margin,
  spot,
  lent,
  isLentOld,
  phase,
  failure,
  hidden,
  unit,
  children,
}: AccountHeroProps) {
  const { t } = useTranslation('qel');
  return (
    <View style={styles.hero}>
      <HideSwitch label={t('home.estTotalValueUsdc')} />
      <View style={styles.total}>
        <View style={styles.figure}>
          <TotalValue
            margin={margin}
            spot={spot}
            lent={lent}
            isLentOld={isLentOld}
            phase={phase}
            hidden={hidden}
            unit={unit}
          />
        </View>
        {children}
      </View>
      <TodayLine margin={margin} failure={failure} hidden={hidden} />
    </View>
  );
}

const styles = StyleSheet.create({
  hero: { gap: 4 },
  total: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  figure: { flex: 1 },
});
