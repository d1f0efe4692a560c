import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { fmtPct, fmtUsdAuto, shownChange } from '@/lib/numberFormat';
import type { PortfolioSpan } from '@/portfolio/periods/timeSpans';
import { Touchable } from '@/ui/controls/Touchable';
import { Text } from '@/ui/Text';
import { spacing } from '@/ui/tokens';
import { DepositFundsButton } from '../../cards/DepositFundsButton';
import { DepositPill } from '../../cards/DepositPill';
import { pnlColor, PnLText } from '../../cards/PnLText';

interface PortfolioCardProps {
  /** In USDC. Absent while it is not known. */
  total?: number;
  /** Absent while it is not known. */
  today?: Pick<PortfolioSpan, 'pnlAbs' | 'pnlPct' | 'pnlPctAbsent'>;
}

/** What the account is worth, and what today has brought. A tap hides both. */
export function PortfolioCard({ total, today }: PortfolioCardProps) {
  const [isHidden, setIsHidden] = useState(false);
  return (
    <View style={styles.card}>
      <View style={styles.line}>
        <Touchable
          role="button"
          aria-label={isHidden ? 'Show balance' : 'Hide balance'}
          aria-expanded={!isHidden}
          onPress={() => setIsHidden(!isHidden)}
          style={styles.total}
        >
          <Text variant="equity" numberOfLines={1} adjustsFontSizeToFit>
            {isHidden ? '••••••' : fmtUsdAuto(total)}
          </Text>
        </Touchable>
        {total !== undefined && total > 0 && <DepositPill />}
      </View>
      <View style={styles.today}>
        {isHidden || !today ? (
          <Text variant="mono">{isHidden ? '••••' : '—'}</Text>
        ) : (
          <>
            <PnLText value={today.pnlAbs} size="heading" />
            <Text variant="mono" color={pnlColor(shownChange(today.pnlAbs))}>
              {today.pnlPctAbsent ? '—' : fmtPct(shownChange(today.pnlPct))}
            </Text>
          </>
        )}
        <Text variant="label">· Today</Text>
      </View>
      {total !== undefined && total <= 0 && <DepositFundsButton />}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.sm, paddingHorizontal: spacing.gutter },
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.md,
  },
  total: { flexShrink: 1 },
  today: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', gap: spacing.sm },
});
