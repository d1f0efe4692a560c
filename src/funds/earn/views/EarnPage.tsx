import type { Href } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAuth } from '@/auth/authContext';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { useGoBack } from '@/ui/frame/useGoBack';
import { qel } from '@/ui/tokens';
import { ScreenHoldProvider } from '@/venue/screen/ScreenHoldProvider';
import { useEarnAccount, type EarnAccount } from '../figures/useEarnAccount';
import { EarnUnavailable } from './EarnUnavailable';

interface EarnPageProps {
  title: string;
  /** Where a page leads back to that a link has opened. */
  backTo: Href;
  /** How often what is lent is read again. */
  everyMs?: number;
  right?: ReactNode;
  /** The page has something to tell also to those who have no Earn any more. */
  hasNews?: boolean;
  /** Stands there until it is known whether the account has Earn. */
  skeleton: ReactNode;
  content: (wallet: string | null, account: EarnAccount) => ReactNode;
}

/** The frame of the Earn pages. */
export const EarnPage = (page: EarnPageProps) => (
  <ScreenHoldProvider>
    <HeldPage {...page} />
  </ScreenHoldProvider>
);

function HeldPage({ title, backTo, everyMs, right, hasNews, skeleton, content }: EarnPageProps) {
  const goBack = useGoBack(backTo);
  const { status, walletAddress } = useAuth();
  const wallet = (status === 'authenticated' && walletAddress) || null;
  const account = useEarnAccount(wallet, everyMs);
  const isShown = account.isOn || hasNews;
  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.header}>
        <QelHeader title={title} onBack={goBack} right={isShown && right} />
      </View>
      <SteadyScroll contentContainerStyle={styles.content}>
        {isShown ? (
          content(wallet, account)
        ) : (
          <EarnUnavailable account={account}>{skeleton}</EarnUnavailable>
        )}
      </SteadyScroll>
    </SafeScreenView>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  header: { paddingHorizontal: 16 },
  content: { gap: 24, padding: 16 },
});
