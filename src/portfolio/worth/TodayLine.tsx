import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { fmtPct, shownChange } from '@/lib/numberFormat';
import { fmtProfitUsdc, HIDDEN_MONEY } from '@/portfolio/figureText';
import { useTodayPnl, type TodayPnl } from '@/portfolio/today/useTodayPnl';
import { changeColor } from '@/ui/changeColor';
import { Touchable } from '@/ui/controls/Touchable';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { asRead, drawnPhase, type LoadPhaseState } from '@/ui/loading/loadPhase';
import { SkelText } from '@/ui/loading/SkelText';
import { StateLine } from '@/ui/loading/StateLine';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { UnifiedMargin } from '@/venue/account/balances/useHlUnifiedMargin';

const openPnlPage = () => pushGuarded('/qpnl');

interface TodayLineProps {
  margin: UnifiedMargin;
  /** The load of the total, if it has failed: its reload stands here. */
  failure: LoadPhaseState<number> | null;
  hidden: boolean;
}

/** Drawn again with every mark of an open position. */
export function TodayLine({ margin, failure, hidden }: TodayLineProps) {
  const { t } = useTranslation('qel');
  const today = useTodayPnl(margin);
  const { source, pnl, history, retry } = today;
  const load = useLoadPhase(
    asRead({
      data: pnl,
      loading: source === 'loading',
      error: source === 'unavailable' || source === 'stale',
      retry,
      updatedAt: history?.at,
    }),
    { selfRereads: true },
  );
  const failed = failure ?? (!hidden && load.phase === 'failed' ? load : null);
  if (failed) {
    return (
      <StateLine
        whenStuckOnly
        phase="failed"
        skelWidth={88}
        onRetry={failed.retry}
        retrying={failed.retrying}
      />
    );
  }

  const isUnavailable = source === 'unavailable';
  const phase = drawnPhase(load);
  const isAwaited = !hidden && source !== 'live' && ['quiet', 'placeholder'].includes(phase);
  return (
    <Touchable
      role="button"
      onPress={isUnavailable ? retry : openPnlPage}
      hitSlop={8}
      style={styles.line}
      testID="today-pnl"
    >
      <QText size={12} color={qel.sub}>
        {t('assets.todaysPnl')}{' '}
      </QText>
      {isAwaited ? (
        phase === 'placeholder' && <SkelText width={56} size={12} />
      ) : (
        <QText
          size={12}
          weight="med"
          color={colorOf(today, hidden)}
          numberOfLines={1}
          style={styles.figures}
        >
          {hidden ? HIDDEN_MONEY : todayText(today)}
        </QText>
      )}
      {!isUnavailable && <Ionicons name="chevron-forward" size={12} color={qel.sub} />}
    </Touchable>
  );
}

function todayText({ pnl, pct }: TodayPnl): string {
  if (pnl === null) return '—';
  // Without a base there is no percentage, but nothing is 0 % of anything.
  const share = pct === null && pnl !== 0 ? '—' : fmtPct(shownChange(pct ?? 0));
  return `${fmtProfitUsdc(pnl)} USDC (${share})`;
}

function colorOf({ pnl, source }: TodayPnl, hidden: boolean): string {
  return changeColor(hidden || source === 'stale' ? null : pnl && shownChange(pnl));
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start' },
  figures: { flexShrink: 1 },
});
