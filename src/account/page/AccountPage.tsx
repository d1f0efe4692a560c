import { useTranslation } from 'react-i18next';
import { Linking, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useIsAuthenticated } from '@/auth/authContext';
import { HoldBanner } from '@/auth/identity/HoldBanner';
import { useActiveHold } from '@/auth/identity/useActiveHold';
import { ToSignIn } from '@/auth/session/ToSignIn';
import { useWalletKind } from '@/auth/wallet/walletKind';
import { attempt } from '@/core/attempt';
import { useBuilderFee } from '@/execution/permission/builderFee';
import { appVersion } from '@/platform/appVersion';
import { PRIVACY_URL, TERMS_URL } from '@/settings/hosts';
import { BackButton } from '@/ui/frame/BackButton';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { useGoBack } from '@/ui/frame/useGoBack';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { DeleteAccount } from '../deletion/DeleteAccount';
import { vorloFeePct } from '../fees/feePercent';
import { AccountHero } from './AccountHero';
import { AccountRow, RowCard } from './AccountRow';
import { SignOutRow } from './SignOutRow';

/** Everything about the person who is signed in, and the way out. */
export function AccountPage() {
  return useIsAuthenticated() ? <Account /> : <ToSignIn />;
}

function Account() {
  const { bottom } = useSafeAreaInsets();
  const goBack = useGoBack('/qhome');
  const hold = useActiveHold();
  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.header}>
        <BackButton onPress={goBack} />
      </View>
      <SteadyScroll contentContainerStyle={[styles.content, { paddingBottom: bottom + 24 }]}>
        <AccountHero />
        {hold && <HoldBanner until={hold} />}
        <SecurityRows />
        <SettingRows />
        <LegalRows />
        <SignOutRow />
        <DeleteAccount />
        <Version />
      </SteadyScroll>
    </SafeScreenView>
  );
}

function SecurityRows() {
  const { t } = useTranslation('account');
  const walletKind = useWalletKind();
  return (
    <RowCard>
      {walletKind !== 'external' && (
        <AccountRow
          icon="key-outline"
          label={t('wallet.export')}
          onPress={() => pushGuarded('/qexport-wallet')}
        />
      )}
    </RowCard>
  );
}

function SettingRows() {
  const { t } = useTranslation(['account', 'qel']);
  const { data: fee } = useBuilderFee(true);
  return (
    <RowCard>
      <AccountRow
        icon="pricetag-outline"
        label={t('feeRate.row')}
        value={vorloFeePct(fee?.feeSchedule)}
        onPress={() => pushGuarded('/qfee-rate')}
      />
      <AccountRow
        icon="notifications-outline"
        label={t('qel:alerts.title')}
        onPress={() => pushGuarded('/qalerts')}
      />
    </RowCard>
  );
}

function LegalRows() {
  const { t } = useTranslation('qel');
  const open = (url: string) => () => attempt(() => Linking.openURL(url));
  return (
    <RowCard>
      <AccountRow
        icon="document-text-outline"
        label={t('legal.termsLink')}
        isLink
        onPress={open(TERMS_URL)}
      />
      <AccountRow
        icon="shield-checkmark-outline"
        label={t('legal.privacyLink')}
        isLink
        onPress={open(PRIVACY_URL)}
      />
    </RowCard>
  );
}

function Version() {
  const { t } = useTranslation('account');
  const version = appVersion();
  return (
    version && (
      <QText size={12} color={qel.sub} style={styles.version}>
        {`${t('about.version')} ${version}`}
      </QText>
    )
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  header: { paddingHorizontal: 16 },
  content: { gap: 16, paddingHorizontal: 16 },
  version: { textAlign: 'center' },
});
