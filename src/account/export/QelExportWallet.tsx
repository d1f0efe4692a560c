import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { Linking, StyleSheet, View } from 'react-native';
import { tell } from '@/platform/dialogs';
import { EXPORT_WALLET_URL } from '@/settings/hosts';
import { AccentButton } from '@/ui/controls/AccentButton';
import { NumberedSteps } from '@/ui/figures/NumberedSteps';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { useGoBack } from '@/ui/frame/useGoBack';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

/** Says what a private key is worth before it leads to the page that shows it. */
export function QelExportWallet() {
  const { t, i18n } = useTranslation(['account', 'qel']);
  const goBack = useGoBack('/account');
  const open = () =>
    Linking.openURL(EXPORT_WALLET_URL).catch(() =>
      // To be copied into a browser by hand.
      tell({ title: '', message: EXPORT_WALLET_URL, button: t('qel:withdraw.ok') }),
    );
  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.header}>
        <QelHeader title={t('exportWallet.title')} onBack={goBack} />
      </View>
      <SteadyScroll contentContainerStyle={styles.content}>
        <View style={styles.warning}>
          <Ionicons name="alert-circle-outline" size={18} color={qel.down} />
          <QText size={14} style={styles.text}>
            {t('exportWallet.warning')}
          </QText>
        </View>
        <QText role="heading" size={12} weight="semi" color={qel.sub}>
          {t('exportWallet.how').toLocaleUpperCase(i18n.language)}
        </QText>
        <NumberedSteps steps={[t('exportWallet.step1'), t('exportWallet.step2')]} />
        <AccentButton title={t('exportWallet.open')} height={48} onPress={() => void open()} />
      </SteadyScroll>
    </SafeScreenView>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  header: { paddingHorizontal: 16 },
  content: { gap: 16, padding: 16 },
  warning: {
    flexDirection: 'row',
    gap: 12,
    padding: 16,
    borderRadius: 12,
    backgroundColor: qel.downBg,
  },
  text: { flex: 1 },
});
