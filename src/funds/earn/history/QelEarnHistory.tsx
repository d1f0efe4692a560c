import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAuth } from '@/auth/authContext';
import { Touchable } from '@/ui/controls/Touchable';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { useGoBack } from '@/ui/frame/useGoBack';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { QText } from '@/ui/QText';
import { UnderlineTabs } from '@/ui/tabs/UnderlineTabs';
import { qel } from '@/ui/tokens';
import { ScreenHoldProvider } from '@/venue/screen/ScreenHoldProvider';
import { totalEarnedUsdc } from '../figures/earnFigures';
import { fmtSignedUsdc } from '../figures/earnFormats';
import { interestColor } from '../figures/interestColor';
import { useEarnAccount, type EarnAccount } from '../figures/useEarnAccount';
import { useEarnFlows, useEarnSummary } from '../reads/earnReads';
import { EarnUnavailable } from '../views/EarnUnavailable';
import { DailyEarnings } from './DailyEarnings';
import { EarnActivity } from './EarnActivity';
import { RowsSkeleton } from './RowsSkeleton';

/** What Earn has brought, and what was lent and taken back. */
export function QelEarnHistory() {
  return (
    <ScreenHoldProvider>
      <Page />
    </ScreenHoldProvider>
  );
}

function Page() {
  const { t } = useTranslation('qel');
  const goBack = useGoBack('/qelearn');
  const { status, walletAddress } = useAuth();
  const wallet = (status === 'authenticated' && walletAddress) || null;
  const account = useEarnAccount(wallet);
  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.header}>
        <QelHeader title={t('earn.earnings')} onBack={goBack} />
      </View>
      <SteadyScroll contentContainerStyle={styles.content}>
        {account.isOn ? (
          <History wallet={wallet} account={account} />
        ) : (
          <EarnUnavailable account={account}>
            <RowsSkeleton />
            <RowsSkeleton />
          </EarnUnavailable>
        )}
      </SteadyScroll>
    </SafeScreenView>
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
          <View>
            <QText size={15} weight="semi" role="heading">
              {t('earn.dailyEarnings')}
            </QText>
            <DailyEarnings summary={summary} />
          </View>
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
        </>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  header: { paddingHorizontal: 16 },
  content: { gap: 20, padding: 16 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  name: { flex: 1 },
});
