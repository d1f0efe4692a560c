import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { AssetsHistoryHeader } from '@/funds/history/AssetsHistoryHeader';
import { HistoryList } from '@/funds/history/HistoryList';
import { TopMenu } from '@/funds/history/TopMenu';
import { TopMenuChoices } from '@/funds/history/TopMenuChoices';
import { useDepositRail } from '@/funds/rail/useDepositRail';
import { Touchable } from '@/ui/controls/Touchable';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { useGoBack } from '@/ui/frame/useGoBack';
import { Skel } from '@/ui/loading/Skel';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { useConfirmedWithdrawals } from './useConfirmedWithdrawals';
import { useWithdrawals } from './useWithdrawals';
import { WhySheet } from './WhySheet';
import { WithdrawalRow } from './WithdrawalRow';
import { filterWithdrawals, WITHDRAWAL_FILTERS, type WithdrawalFilter } from './withdrawalStatus';

const SKELETON_HEIGHT = 414;

/** All USDC that has left the account, and what has become of it. */
export function QelWithdrawHistory() {
  const { t } = useTranslation('qel');
  const goBack = useGoBack('/qwithdraw');
  const { rows, load } = useWithdrawals();
  const confirmed = useConfirmedWithdrawals(rows);
  const [headerBottom, setHeaderBottom] = useState(0);
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  const [filter, setFilter] = useState<WithdrawalFilter>('all');
  const isEmpty = filter === 'all' || rows.length === 0;

  return (
    <SafeScreenView style={styles.screen}>
      <AssetsHistoryHeader
        kind="withdraw"
        onBack={goBack}
        onMeasure={setHeaderBottom}
        right={
          <Touchable
            role="button"
            aria-label={t('withdraw.filterTitle')}
            aria-expanded={isMenuOpen}
            hitSlop={12}
            onPress={() => setIsMenuOpen(true)}
          >
            <Ionicons
              name="funnel-outline"
              size={20}
              color={filter === 'all' ? qel.text : qel.accent}
            />
          </Touchable>
        }
      />
      <TopMenu open={isMenuOpen} top={headerBottom} onClose={() => setIsMenuOpen(false)}>
        <QText size={13} color={qel.sub}>
          {t('withdraw.filterTitle')}
        </QText>
        <TopMenuChoices
          label={t('withdraw.filterTitle')}
          options={WITHDRAWAL_FILTERS.map(({ key, name }) => ({ key, name: t(name) }))}
          chosen={filter}
          onChoose={(chosen) => {
            setFilter(chosen);
            setIsMenuOpen(false);
          }}
        />
      </TopMenu>
      <HistoryList
        load={load}
        data={filterWithdrawals(rows, filter)}
        keyExtractor={(row) => row.withdrawalId}
        renderItem={({ item }) => (
          <WithdrawalRow row={item} isConfirmed={confirmed.has(item.withdrawalId)} />
        )}
        ListHeaderComponent={<WhyRow />}
        none={t(isEmpty ? 'withdraw.noWithdrawals' : 'trades.noRecords')}
        skeletonHeight={SKELETON_HEIGHT}
      >
        {[76, 60, 76, 60, 76, 60].map((width, index) => (
          <SkeletonRow key={index} width={width} />
        ))}
      </HistoryList>
    </SafeScreenView>
  );
}

function WhyRow() {
  const { t } = useTranslation('qel');
  const { hlTransfersEnabled } = useDepositRail();
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Touchable
        role="button"
        aria-label={t('withdraw.whyNotArrived')}
        onPress={() => setIsOpen(true)}
        style={({ pressed }) => [styles.why, pressed && styles.pressed]}
      >
        <QText size={13} color={qel.sub}>
          {t('withdraw.whyNotArrived')}
        </QText>
        <Ionicons name="chevron-forward" size={16} color={qel.sub} />
      </Touchable>
      <WhySheet
        networks={hlTransfersEnabled ? ['arbitrum', 'hyperliquid'] : ['arbitrum']}
        open={isOpen}
        onClose={() => setIsOpen(false)}
      />
    </>
  );
}

const SkeletonRow = ({ width }: { width: number }) => (
  <View style={styles.skeletonRow}>
    <View style={styles.skeletonFacts}>
      <Skel.Text width={48} size={15} />
      <Skel.Text width={132} size={12} />
    </View>
    <View style={styles.skeletonFacts}>
      <Skel.Text width={width} size={15} align="right" />
      <Skel.Text width={64} size={12} align="right" />
    </View>
  </View>
);

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  why: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 48,
    borderBottomWidth: 1,
    borderBottomColor: qel.line,
  },
  pressed: { opacity: 0.75 },
  skeletonRow: { flexDirection: 'row', justifyContent: 'space-between', paddingVertical: 12 },
  skeletonFacts: { gap: 4 },
});
