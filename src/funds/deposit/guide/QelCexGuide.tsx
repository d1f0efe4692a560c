import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useRegionRestricted } from '@/auth/profile/regionRestricted';
import { useDepositRail } from '@/funds/rail/useDepositRail';
import { RadioRow } from '@/ui/controls/RadioRow';
import { NumberedSteps } from '@/ui/figures/NumberedSteps';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { useGoBack } from '@/ui/frame/useGoBack';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { DepositsRestricted } from '../entry/DepositsRestricted';
import { EXCHANGES, type Exchange } from './exchanges';
import { GuideAddress } from './GuideAddress';

/** How to get USDC out of an exchange and into this account. */
export function QelCexGuide() {
  const { t } = useTranslation('qel');
  const goBack = useGoBack('/qdeposit');
  const isRestricted = useRegionRestricted();
  const { ready, minDepositUsd } = useDepositRail();
  const [shown, setShown] = useState<Exchange>(EXCHANGES[0]);
  const steps = [...shown.steps.map((step) => t(step)), t(shown.lastStep, { min: minDepositUsd })];

  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.header}>
        <QelHeader title={t('deposit.cexGuideTitle')} onBack={goBack} />
      </View>
      <ScrollView contentContainerStyle={styles.content}>
        <RadioRow
          label={t('deposit.cexGuideTitle')}
          options={EXCHANGES.map(({ name }) => ({ id: name, label: name }))}
          chosen={shown.name}
          onChange={(chosen) => setShown(EXCHANGES.find(({ name }) => name === chosen)!)}
        />
        <NumberedSteps steps={steps} />
        <View style={styles.warning}>
          <Ionicons name="warning-outline" size={18} color={qel.down} />
          <QText size={13} style={styles.text}>
            {t('deposit.networkWarning')}
          </QText>
        </View>
        {isRestricted ? <DepositsRestricted /> : <GuideAddress ready={ready} />}
      </ScrollView>
    </SafeScreenView>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  header: { paddingHorizontal: 16 },
  content: { gap: 16, padding: 16 },
  warning: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  text: { flex: 1 },
});
