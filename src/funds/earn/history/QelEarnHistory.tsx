import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAuth } from '@/auth/authContext';
import { Touchable } from '@/ui/controls/Touchable';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { QText } from '@/ui/QText';
import { UnderlineTabs } from '@/ui/tabs/UnderlineTabs';
import { qel } from '@/ui/tokens';
import { useEarnProgress } from '../action/earnProgress';
import { totalEarnedUsdc } from '../figures/earnFigures';
import { fmtSignedUsdc } from '../figures/earnFormats';
import { interestColor } from '../figures/interestColor';
import type { EarnAccount } from '../figures/useEarnAccount';
import { useEarnFlows, useEarnSummary } from '../reads/earnReads';
import { EarnPage } from '../views/EarnPage';
import { DailyEarnings } from './DailyEarnings';
import { EarnActivity } from './EarnActivity';
import { RowsSkeleton } from './RowsSkeleton';

/** What Earn has brought, and what was lent and taken back. */
export function QelEarnHistory() {
  const { t } = useTranslation('qel');
  const latest = useEarnProgress(useAuth().walletAddress);
  return (
    <EarnPage
      title={t('earn.earnings')}
      backTo="/qelearn"
      hasNews={latest !== null}
      skeleton={<RowsSkeleton />}
      content={(wallet, account) => <History wallet={wallet} account={account} />}
    />
  );
}

function History({ wallet, account }: { wallet: string | null; account: EarnAccount }) {
  const { t } = useTranslation('qel');
  const [isOpen, setIsOpen] = useState(true);
  const summary = useLoadPhase(useEarnSummary(wallet !== null));
  const flowsRead = useEarnFlows(wallet);
  const flows = useLoadPhase(flowsRead);
  const total = totalEarnedUsdc(account.state, flows.data);
  return (
    <>
      <UnderlineTabs tabs={[t('earn.flexible')]} active={0} onChange={() => {}} />
      <Touchable
        role="button"
        aria-label="USDC"
        aria-expanded={isOpen}
        onPress={() => setIsOpen(!isOpen)}
        hitSlop={8}
        style={styles.head}
      >
        <QText size={15} weight="semi" style={styles.name}>
          USDC
        </QText>
        <QText weight="med" color={interestColor(total)} testID="earn-total">
          {total === null ? '—' : `${fmtSignedUsdc(total)} USDC`}
        </QText>
        <Ionicons name={isOpen ? 'chevron-down' : 'chevron-forward'} size={16} color={qel.sub} />
      </Touchable>
      {isOpen && (
        <>
          {/* In front of the days, which grow more and more: here the user sees their request go on. */}
          <View>
            <QText size={15} weight="semi" role="heading">
              {t('earn.activity')}
            </QText>
            <EarnActivity
              wallet={wallet}
              flows={flows}
              onReload={() => void flowsRead.refetch({ cancelRefetch: false })}
            />
          </View>
          <View>
            <QText size={15} weight="semi" role="heading">
              {t('earn.dailyEarnings')}
            </QText>
            <DailyEarnings summary={summary} />
          </View>
        </>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  name: { flex: 1 },
});
