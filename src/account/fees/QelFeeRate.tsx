import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAuth, useIsAuthenticated } from '@/auth/authContext';
import { useBuilderFee } from '@/execution/permission/builderFee';
import { perpFeeRates, spotFeeRates } from '@/spot/fees/feeRates';
import { useUserFees } from '@/spot/fees/useUserFees';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { useGoBack } from '@/ui/frame/useGoBack';
import { Dimmed } from '@/ui/loading/Dimmed';
import { FigureSlot } from '@/ui/loading/FigureSlot';
import { drawnPhase, type LoadPhase } from '@/ui/loading/loadPhase';
import { TapToReload } from '@/ui/loading/TapToReload';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { ratePct, vorloFeePct } from './feePercent';

/** What most pairs are: neither between two stable coins nor with a reduction of its own. */
const ORDINARY_COIN = { name: '', index: -1 };

/** What this user pays for a trade: to the venue, and to the app. */
export function QelFeeRate() {
  const { t } = useTranslation('account');
  const goBack = useGoBack('/account');
  const isSignedIn = useIsAuthenticated();
  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.header}>
        <QelHeader title={t('feeRate.title')} onBack={goBack} />
      </View>
      <SteadyScroll contentContainerStyle={styles.content}>
        <VenueFees isSignedIn={isSignedIn} />
        <VorloFee isSignedIn={isSignedIn} />
      </SteadyScroll>
    </SafeScreenView>
  );
}

interface FeeCardProps {
  isSignedIn: boolean;
}

function VenueFees({ isSignedIn }: FeeCardProps) {
  const { t } = useTranslation(['account', 'qel']);
  const { walletAddress } = useAuth();
  const load = useLoadPhase(useUserFees(walletAddress, isSignedIn), { key: walletAddress });
  const hasSpot = useBuilderFee(isSignedIn).data?.spotEnabled === true;
  const phase = drawnPhase(load);
  const fees = isSignedIn ? load.data : undefined;
  const perp = fees && perpFeeRates(fees);
  const spot = fees && spotFeeRates(fees.spot, ORDINARY_COIN, ORDINARY_COIN);
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        <CardTitle title={t('qel:trades.venueFee')} phase={phase} onRetry={load.retry} />
        <ColumnHead>{t('feeRate.segFutures')}</ColumnHead>
        {hasSpot && <ColumnHead>{t('feeRate.segSpot')}</ColumnHead>}
      </View>
      <Dimmed on={phase === 'stale'} style={styles.rows}>
        {(['taker', 'maker'] as const).map((side) => (
          <View key={side} style={styles.row}>
            <QText size={14} color={qel.sub} style={styles.name}>
              {t(`feeRate.${side}`)}
            </QText>
            <Rate phase={phase}>{ratePct(perp?.[side])}</Rate>
            {hasSpot && <Rate phase={phase}>{ratePct(spot?.[side])}</Rate>}
          </View>
        ))}
      </Dimmed>
    </View>
  );
}

function VorloFee({ isSignedIn }: FeeCardProps) {
  const { t } = useTranslation(['account', 'qel']);
  const load = useLoadPhase(useBuilderFee(isSignedIn));
  const phase = drawnPhase(load);
  const schedule = isSignedIn ? load.data?.feeSchedule : undefined;
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        <CardTitle title={t('qel:trades.vorloFee')} phase={phase} onRetry={load.retry} />
        <Dimmed on={phase === 'stale'}>
          <Rate phase={phase}>{vorloFeePct(schedule) ?? '—'}</Rate>
        </Dimmed>
      </View>
      {schedule?.discountApplied === true && (
        <QText size={13} color={qel.up}>
          {t('feeRate.discountApplied')}
        </QText>
      )}
    </View>
  );
}

interface CardTitleProps {
  title: string;
  phase: LoadPhase;
  onRetry: () => void;
}

function CardTitle({ title, phase, onRetry }: CardTitleProps) {
  return (
    <View style={styles.name}>
      <QText size={15} weight="semi">
        {title}
      </QText>
      {phase === 'failed' && <TapToReload onPress={onRetry} />}
    </View>
  );
}

const ColumnHead = ({ children }: { children: string }) => (
  <QText size={12} color={qel.sub} style={styles.column}>
    {children}
  </QText>
);

const Rate = ({ phase, children }: { phase: LoadPhase; children: ReactNode }) => (
  <FigureSlot phase={phase} size={14} chars={7} style={styles.figure}>
    <QText weight="semi">{children}</QText>
  </FigureSlot>
);

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  header: { paddingHorizontal: 16 },
  content: { gap: 12, padding: 16 },
  card: { gap: 12, padding: 16, borderRadius: 12, backgroundColor: qel.card },
  rows: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flex: 1, gap: 4 },
  column: { width: 72, textAlign: 'right' },
  figure: { width: 72, alignItems: 'flex-end' },
});
