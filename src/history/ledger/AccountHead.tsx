import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { groupedDecimal } from '@/lib/groupedDecimal';
import { availableCents } from '@/lib/usdcAmount';
import { AssetLogo } from '@/markets/icons/AssetLogo';
import { useAccountLive } from '@/portfolio/account/useAccountLive';
import { useAccountMargin } from '@/portfolio/account/useAccountMargin';
import { AccentButton } from '@/ui/controls/AccentButton';
import { DarkButton } from '@/ui/controls/DarkButton';
import { Cell } from '@/ui/figures/Cell';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { FigureSlot } from '@/ui/loading/FigureSlot';
import { asRead, drawnPhase } from '@/ui/loading/loadPhase';
import { SkelText } from '@/ui/loading/SkelText';
import { StateLine } from '@/ui/loading/StateLine';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { UnifiedMargin } from '@/venue/account/balances/useHlUnifiedMargin';
import { marginForOrders } from '@/venue/account/clearinghouse';
import { hasNoFigures } from '@/venue/account/mode/accountMode';

export const DEPOSIT = { pathname: '/qdeposit-network', params: { next: 'deposit' } } as const;

/** What the perpetual account holds now, or the one balance that there is in its place. Drawn with every mark. */
export function AccountHead() {
  const { t } = useTranslation('qel');
  const margin = useAccountMargin();
  const { equity, available: withdrawable, held } = useAccountLive(margin);
  const { model, stale, modeStale } = margin.balances;
  const isKnownByDex = model === 'standard' && withdrawable !== null;
  const free = isKnownByDex ? forOrders(margin) : withdrawable;
  const available = free && availableCents(free);
  // Nobody can tell its equity, however long they wait.
  const isUntold = hasNoFigures(model);
  const isFailing = equity === null && (stale || modeStale || (margin.error && !margin.ready));
  const load = useLoadPhase(
    asRead({
      data: equity,
      loading: equity === null && !isUntold && !isFailing,
      error: isFailing && !isUntold,
      retry: margin.retry,
    }),
    { selfRereads: true },
  );
  const phase = isUntold ? 'ready' : drawnPhase(load);
  const color = held ? qel.sub : qel.text;
  const inUse = equity === null || free === null ? null : Math.max(0, equity - free);
  return (
    <View style={styles.head}>
      <View style={styles.names}>
        <AssetLogo symbol="USDC" size={34} />
        <View>
          <QText size={16} weight="semi">
            USDC
          </QText>
          <QText size={12} color={qel.sub}>
            {t(model === 'unified' ? 'withdraw.walletUnified' : 'assets.perpAccount')}
          </QText>
        </View>
      </View>
      <View>
        <FigureSlot phase={phase} size={28}>
          <QText size={28} weight="semi" color={color} numberOfLines={1} adjustsFontSizeToFit>
            {fmtUsdc(equity)}
          </QText>
        </FigureSlot>
        <StateLine phase={phase} onRetry={load.retry} retrying={load.retrying} whenStuckOnly />
      </View>
      <View style={styles.line}>
        {[
          { label: t('assets.available'), value: available },
          { label: t('assets.inUseMargin'), value: inUse },
        ].map(({ label, value }) =>
          phase === 'placeholder' && value === null ? (
            <View key={label} style={styles.part}>
              <SkelText size={10} chars={label.length} />
              <SkelText size={12} chars={7} />
            </View>
          ) : (
            <Cell
              key={label}
              label={label}
              value={phase === 'quiet' ? ' ' : fmtUsdc(value)}
              color={color}
            />
          ),
        )}
      </View>
      <View style={styles.line}>
        <DarkButton
          title={t('assets.deposit')}
          onPress={() => pushGuarded(DEPOSIT)}
          style={styles.part}
        />
        <DarkButton
          title={t('assets.withdraw')}
          onPress={() => pushGuarded('/qwithdraw')}
          style={styles.part}
        />
        <AccentButton
          title={t('assets.trade')}
          onPress={() => pushGuarded('/qfutures')}
          style={styles.part}
        />
      </View>
    </View>
  );
}

const fmtUsdc = (amount: number | null): string =>
  amount === null ? '—' : groupedDecimal(amount, 2);

/** As the order ticket counts it: some margin may not be withdrawn, but is free for new orders. */
const forOrders = ({ lanes }: UnifiedMargin): number =>
  Object.values(lanes).reduce((sum, { acct }) => sum + (acct ? marginForOrders(acct) : 0), 0);

const styles = StyleSheet.create({
  head: { gap: 14, paddingTop: 8, paddingBottom: 20 },
  names: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  line: { flexDirection: 'row', gap: 8 },
  part: { flex: 1 },
});
