import type { Withdrawal } from '@contract/backend';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { HistoryList } from '@/funds/history/HistoryList';
import { NETWORKS } from '@/funds/networks/networks';
import { setRecentPick } from '@/funds/withdraw/history/destinationPick';
import { useWithdrawals } from '@/funds/withdraw/history/useWithdrawals';
import { networkOf } from '@/funds/withdraw/history/withdrawalDetail';
import { fmtDateTime } from '@/lib/timeFormat';
import { Touchable } from '@/ui/controls/Touchable';
import { useSettledRows } from '@/ui/controls/useSettledRows';
import { Tag } from '@/ui/figures/Tag';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { useGoBack } from '@/ui/frame/useGoBack';
import { Skel } from '@/ui/loading/Skel';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { recentDestinations } from './recentDestinations';

const SKELETON_HEIGHT = 316;

/** Where USDC has gone before, to send it there again. */
export function QelWithdrawRecent() {
  const { t } = useTranslation('qel');
  const goBack = useGoBack('/qwithdraw');
  const { rows, load } = useWithdrawals({ follows: false });
  const recent = recentDestinations(rows);
  const isSettled = useSettledRows(recent.map(({ withdrawalId }) => withdrawalId));

  function pick(row: Withdrawal) {
    if (!isSettled(row.withdrawalId)) return;
    setRecentPick({ address: row.destAddress, network: networkOf(row) });
    goBack();
  }

  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.header}>
        <QelHeader title={t('withdraw.addressBook')} onBack={goBack} />
      </View>
      <HistoryList
        load={load}
        data={recent}
        keyExtractor={(row) => row.withdrawalId}
        renderItem={({ item }) => <RecentRow row={item} onPress={() => pick(item)} />}
        none={t('withdraw.addressBookEmpty')}
        skeletonHeight={SKELETON_HEIGHT}
      >
        {[0, 1, 2, 3].map((index) => (
          <View key={index} style={styles.row}>
            <Skel.Text width="92%" size={15} />
            <View style={styles.line}>
              <Skel.Block width={72} height={16} />
              <Skel.Text width={124} size={12} />
            </View>
          </View>
        ))}
      </HistoryList>
    </SafeScreenView>
  );
}

function RecentRow({ row, onPress }: { row: Withdrawal; onPress: () => void }) {
  return (
    <Touchable
      role="button"
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <QText size={15}>{row.destAddress}</QText>
      <View style={styles.line}>
        <Tag text={NETWORKS[networkOf(row)].ticker} color={qel.accent} background={qel.accentBg} />
        <QText size={12} color={qel.sub}>
          {fmtDateTime(Date.parse(row.createdAt))}
        </QText>
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  header: { paddingHorizontal: 16 },
  row: { gap: 6, paddingVertical: 14, borderBottomWidth: 1, borderBottomColor: qel.line },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  pressed: { opacity: 0.75 },
});
