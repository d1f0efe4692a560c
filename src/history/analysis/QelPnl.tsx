import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet, View } from 'react-native';
import { useHideBalance } from '@/portfolio/balances/hideBalance';
import { Touchable } from '@/ui/controls/Touchable';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { useGoBack } from '@/ui/frame/useGoBack';
import { hasContent } from '@/ui/loading/loadPhase';
import { QText } from '@/ui/QText';
import { UnderlineTabs } from '@/ui/tabs/UnderlineTabs';
import { qel } from '@/ui/tokens';
import { DetailDay, DetailDaySkeleton } from './DetailDay';
import { DetailHead } from './DetailHead';
import { FundingAndFees } from './FundingAndFees';
import { HistoryRegion } from './HistoryRegion';
import { Overview } from './Overview';
import { PeriodCells } from './PeriodCells';
import { RangeChips } from './RangeChips';
import { RangeSummary } from './RangeSummary';
import { PnlShareSheet } from './share/PnlShareSheet';
import { sumOfDays } from './sums/dayPoints';
import type { PnlRange } from './sums/pnlRange';
import { SymbolAnalysis } from './SymbolAnalysis';
import { TodayFigures } from './TodayFigures';
import { usePnlAnalysis } from './usePnlAnalysis';

const TABS = [
  'pnl.overview',
  'pnl.detail',
  'pnl.symbolAnalysis',
  'pnl.fundingTransaction',
] as const;
type Tab = (typeof TABS)[number];

const DETAIL_SKELETON_H = 612;

/** What each day has brought, and what it was made of. */
export function QelPnl() {
  const { t } = useTranslation('qel');
  const goBack = useGoBack('/qassets');
  const [hidden, setHidden] = useHideBalance();
  const [range, setRange] = useState<PnlRange>('1M');
  const [tab, setTab] = useState<Tab>('pnl.overview');
  const [hasFees, setHasFees] = useState(false);
  const [isSharing, setIsSharing] = useState(false);
  const analysis = usePnlAnalysis(range);
  const { margin, loads, sources, points, trades, tradesFrom, transfers, transfersFrom } = analysis;
  const isDetail = tab === 'pnl.detail';
  const days = isDetail && hasContent(loads.account.phase) ? points.toReversed() : [];

  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.head}>
        <QelHeader
          title={t('pnl.title')}
          onBack={goBack}
          right={
            <Touchable
              role="button"
              aria-label={t('pnl.share')}
              onPress={() => setIsSharing(true)}
              hitSlop={12}
            >
              <Ionicons name="share-outline" size={20} color={qel.text} />
            </Touchable>
          }
        />
      </View>
      {/* A year has 365 days: only those near the view are drawn. */}
      <FlatList
        data={days}
        keyExtractor={({ dayMs }) => String(dayMs)}
        renderItem={({ item }) => (
          <DetailDay
            day={item}
            volume={
              item.fromMs < tradesFrom ? null : sumOfDays(item, (day) => trades.get(day)?.volume)
            }
            transfer={
              item.fromMs < transfersFrom ? null : sumOfDays(item, (day) => transfers.get(day))
            }
            sources={sources}
            hidden={hidden}
          />
        )}
        initialNumToRender={6}
        windowSize={5}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.content}
        ListHeaderComponent={
          <View style={styles.top}>
            <TodayFigures
              margin={margin}
              hidden={hidden}
              onToggleHidden={() => setHidden(!hidden)}
            />
            <PeriodCells periods={analysis.periods} source={sources.account} hidden={hidden} />
            <RangeChips range={range} onChoose={setRange} />
            <RangeSummary analysis={analysis} hidden={hidden} />
            <UnderlineTabs
              scrollable
              size={13}
              tabs={TABS.map((each) => t(each))}
              active={TABS.indexOf(tab)}
              onChange={(index) => setTab(TABS[index]!)}
            />
            {tab === 'pnl.overview' && <Overview analysis={analysis} hidden={hidden} />}
            {tab === 'pnl.detail' && <DetailHead />}
            {tab === 'pnl.symbolAnalysis' && <SymbolAnalysis analysis={analysis} hidden={hidden} />}
            {tab === 'pnl.fundingTransaction' && (
              <FundingAndFees
                range={range}
                analysis={analysis}
                hidden={hidden}
                hasFees={hasFees}
                onToggleFees={() => setHasFees(!hasFees)}
              />
            )}
          </View>
        }
        ListEmptyComponent={
          isDetail ? (
            <HistoryRegion
              loads={loads}
              of="account"
              height={DETAIL_SKELETON_H}
              skeleton={[0, 1, 2].map((index) => (
                <DetailDaySkeleton key={index} />
              ))}
            >
              <QText size={12} color={qel.sub} style={styles.none}>
                {t('pnl.noHistoryInRange')}
              </QText>
            </HistoryRegion>
          ) : null
        }
      />
      <PnlShareSheet
        result={{
          points,
          winningDays: analysis.summary.winningDays,
          losingDays: analysis.summary.losingDays,
          source: sources.account,
        }}
        open={isSharing}
        onClose={() => setIsSharing(false)}
      />
    </SafeScreenView>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  head: { paddingHorizontal: 16 },
  content: { paddingHorizontal: 16, paddingBottom: 32 },
  top: { gap: 16, paddingTop: 8 },
  none: { textAlign: 'center', paddingVertical: 62 },
});
