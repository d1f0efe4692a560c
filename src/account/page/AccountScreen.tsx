import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Linking, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { usePasskeySurface } from '@/auth/identity/passkeySurface';
import { useWithdrawalPause } from '@/auth/identity/useWithdrawalPause';
import { WithdrawalPauseBanner } from '@/auth/identity/WithdrawalPauseBanner';
import { passkeyState } from '@/auth/passkeys/passkeyState';
import { useWalletKind } from '@/auth/wallet/walletKind';
import { attempt } from '@/core/attempt';
import { useBuilderFee } from '@/execution/permission/builderFee';
import { localeDef } from '@/i18n/locales';
import { appVersion } from '@/platform/appVersion';
import { PRIVACY_URL, TERMS_URL } from '@/settings/hosts';
import { Touchable } from '@/ui/controls/Touchable';
import { BackButton } from '@/ui/frame/BackButton';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { HEADER_MIN_HEIGHT } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { useGoBack } from '@/ui/frame/useGoBack';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { DeleteAccountSheet } from '../deletion/DeleteAccountSheet';
import { useAccountDeletion } from '../deletion/useAccountDeletion';
import { vorloFeePct } from '../fees/feePercent';
import { EditHandleSheet } from '../handle/EditHandleSheet';
import { LanguageSheet } from '../language/LanguageSheet';
import { AccountHero } from './AccountHero';
import { AccountRow, RowCard } from './AccountRow';
import { SignOutRow } from './SignOutRow';

/** Everything about the person who is signed in, and the way out. */
export function AccountScreen() {
  const { t } = useTranslation('account');
  const { bottom } = useSafeAreaInsets();
  const goBack = useGoBack('/qhome');
  const pausedUntil = useWithdrawalPause();
  const [sheet, setSheet] = useState<'handle' | 'language' | 'deletion' | null>(null);
  const close = () => setSheet(null);
  const deletion = useAccountDeletion(close);
  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.header}>
        <BackButton onPress={goBack} />
      </View>
      <SteadyScroll contentContainerStyle={[styles.content, { paddingBottom: bottom + 24 }]}>
        <AccountHero onEdit={() => setSheet('handle')} />
        <SecurityRows />
        {pausedUntil && <WithdrawalPauseBanner until={pausedUntil} />}
        <SettingRows onLanguage={() => setSheet('language')} />
        <LegalRows />
        <SignOutRow />
        <Touchable
          role="button"
          hitSlop={10}
          onPress={() => {
            deletion.reset();
            setSheet('deletion');
          }}
          style={styles.deletion}
        >
          <QText size={13} color={qel.sub}>
            {t('deleteAccount.row')}
          </QText>
        </Touchable>
        <Version />
      </SteadyScroll>
      <EditHandleSheet open={sheet === 'handle'} onClose={close} />
      <LanguageSheet open={sheet === 'language'} onClose={close} />
      <DeleteAccountSheet open={sheet === 'deletion'} onClose={close} deletion={deletion} />
    </SafeScreenView>
  );
}

function SecurityRows() {
  const { t } = useTranslation('account');
  const walletKind = useWalletKind();
  const passkeys = usePasskeySurface();
  return (
    <RowCard>
      {/* Whoever comes to a phone without passkeys has to take theirs off before a withdrawal. */}
      {(passkeys?.supported || passkeys?.hasPasskey) && (
        <AccountRow
          icon="finger-print-outline"
          label={t('security.passkey')}
          value={passkeys.hasPasskey === null ? undefined : passkeyState(passkeys, t)}
          onPress={() => pushGuarded('/qpasskey')}
        />
      )}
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

function SettingRows({ onLanguage }: { onLanguage: () => void }) {
  const { t, i18n } = useTranslation(['account', 'qel', 'common']);
  const { data: fee } = useBuilderFee(true);
  return (
    <RowCard>
      <AccountRow
        icon="pricetag-outline"
        label={t('feeRate.row')}
        value={vorloFeePct(fee?.feeSchedule)}
        valueColor={qel.accent}
        onPress={() => pushGuarded('/qfee-rate')}
      />
      <AccountRow
        icon="notifications-outline"
        label={t('qel:alerts.title')}
        onPress={() => pushGuarded('/qalerts')}
      />
      <AccountRow
        icon="globe-outline"
        label={t('common:language')}
        value={localeDef(i18n.language)?.label ?? i18n.language}
        onPress={onLanguage}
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
  header: { minHeight: HEADER_MIN_HEIGHT, justifyContent: 'center', paddingHorizontal: 16 },
  content: { gap: 16, paddingHorizontal: 16 },
  deletion: { alignSelf: 'center' },
  version: { textAlign: 'center' },
});
