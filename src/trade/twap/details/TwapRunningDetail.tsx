/*
 * Builds the page of the TWAP that the route names. useTwapOfRoute finds the row and tells how the
 * search stands; the body then shows the TWAP, a note that it was not found, or a skeleton with a
 * retry. Once there is a row, its market is looked up for decimals and price, and two tabs share
 * one head.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useMarket } from '@/markets/useMarket';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { useGoBack } from '@/ui/frame/useGoBack';
import { FadeIn } from '@/ui/loading/FadeIn';
import { PanelEmpty } from '@/ui/loading/PanelEmpty';
import { StateSlot } from '@/ui/loading/StateSlot';
import { QText } from '@/ui/QText';
import { UnderlineTabs } from '@/ui/tabs/UnderlineTabs';
import { qel } from '@/ui/tokens';
import { ScreenHoldProvider } from '@/venue/screen/ScreenHoldProvider';
import type { TwapTabRow } from '../twapRows';
import { DetailSkeleton } from './DetailSkeleton';
import { TwapFacts } from './TwapFacts';
import { TwapHead } from './TwapHead';
import { TwapTrades } from './TwapTrades';
import { useTwapOfRoute } from './useTwapOfRoute';

/** The page of one TWAP, running or ended. */
export function TwapRunningDetail() {
  const { t } = useTranslation('qel');
  return (
    <SafeScreenView style={styles.screen}>
      <ScreenHoldProvider>
        <View style={styles.header}>
          <QelHeader title={t('twap.detailTitle')} onBack={useGoBack('/qfutures')} />
        </View>
        <TwapDetailBody />
      </ScreenHoldProvider>
    </SafeScreenView>
  );
}

/**
 * The row comes first: once it is found it is shown, whatever the phase of the load says.
 */
function TwapDetailBody() {
  const { t } = useTranslation('qel');
  const { user, load, isMissing } = useTwapOfRoute();
  const row = load.data;
  if (row) {
    return (
      <FadeIn style={styles.body}>
        <TwapDetail user={user} row={row} />
      </FadeIn>
    );
  }
  // Must stand before the slot below: a missing TWAP is neither loading nor an error, and has no
  // data, so the load alone cannot tell it from one that was found.
  if (isMissing) {
    return (
      <PanelEmpty icon="document-text-outline">
        <QText size={13} color={qel.sub}>
          {t('twap.notFoundTitle')}
        </QText>
      </PanelEmpty>
    );
  }
  // What remains is the wait, or a wait that passed its deadline of 15 seconds, which the load
  // reports as an error that can be retried.
  return (
    <StateSlot
      phase={load.phase}
      onRetry={load.retry}
      retrying={load.retrying}
      minHeight={509}
      style={styles.content}
    >
      <DetailSkeleton />
    </StateSlot>
  );
}

function TwapDetail({ user, row }: { user: string | undefined; row: TwapTabRow }) {
  const { t } = useTranslation('qel');
  // Kept above both tabs, as each of them is unmounted when the other opens: 0 is the details, 1
  // the trades.
  const [tab, setTab] = useState(0);
  // Until the market is there, szDecimals is undefined and the listed price 0, which the facts
  // take as unknown.
  const { data: market } = useMarket(row.state.coin);
  const szDecimals = market?.szDecimals;
  // Handed to both tabs so that it scrolls with their content. The trades are a FlatList that
  // scrolls by itself, so they take it as their header and are not put into another scroll view.
  const top = (
    <View style={styles.top}>
      <TwapHead row={row} />
      <UnderlineTabs
        tabs={[t('twap.tabDetails'), t('twap.tabTrades')]}
        active={tab}
        onChange={setTab}
      />
    </View>
  );
  return tab === 0 ? (
    <SteadyScroll contentContainerStyle={styles.content}>
      {top}
      <TwapFacts row={row} szDecimals={szDecimals} listedPrice={Number(market?.price ?? 0)} />
    </SteadyScroll>
  ) : (
    <TwapTrades
      top={top}
      user={user}
      state={row.state}
      szDecimals={szDecimals}
      style={styles.content}
    />
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  header: { paddingHorizontal: 16 },
  body: { flex: 1 },
  content: { paddingHorizontal: 16, paddingTop: 12, paddingBottom: 24 },
  top: { gap: 14, paddingBottom: 14 },
});
