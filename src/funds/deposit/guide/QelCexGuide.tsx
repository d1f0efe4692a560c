import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useRegionRestricted } from '@/auth/profile/regionRestricted';
import { useDepositRail } from '@/funds/rail/useDepositRail';
import { RadioRow } from '@/ui/controls/RadioRow';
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
        <View role="list" style={styles.card}>
          {steps.map((step, index) => (
            <View key={step} role="listitem" style={styles.step}>
              <View style={styles.number}>
                <QText size={12} weight="semi">
                  {index + 1}
                </QText>
              </View>
              <QText size={14} style={styles.text}>
                {step}
              </QText>
            </View>
          ))}
        </View>
        <View style={styles.step}>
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
  card: { gap: 14, padding: 16, borderRadius: 12, backgroundColor: qel.card },
  step: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  number: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 24,
    height: 24,
    borderRadius: 12,
    backgroundColor: qel.input,
  },
  text: { flex: 1 },
});
