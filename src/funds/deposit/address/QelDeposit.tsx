import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useRegionRestricted } from '@/auth/profile/regionRestricted';
import { Touchable } from '@/ui/controls/Touchable';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { useGoBack } from '@/ui/frame/useGoBack';
import { qel } from '@/ui/tokens';
import { DepositsRestricted } from '../entry/DepositsRestricted';
import { DepositBody } from './DepositBody';
import type { Reload } from './useAddressLoad';

/** Where to send USDC. */
export function QelDeposit() {
  const { t } = useTranslation('qel');
  const goBack = useGoBack('/qassets');
  const isRestricted = useRegionRestricted();
  const [reloads, setReloads] = useState<readonly Reload[]>([]);
  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.header}>
        <QelHeader title={t('deposit.title')} onBack={goBack} right={<HistoryButton />} />
      </View>
      {isRestricted ? (
        <DepositsRestricted />
      ) : (
        // Another try begins from nothing: what the last one learned has led nowhere.
        <DepositBody
          key={reloads.length}
          reload={reloads.at(-1) ?? null}
          onReload={(reload) => setReloads([...reloads, reload])}
          onLeave={goBack}
        />
      )}
    </SafeScreenView>
  );
}

const HistoryButton = () => (
  <Touchable
    role="button"
    aria-label="Deposit history"
    hitSlop={10}
    onPress={() => pushGuarded('/qdeposit-history')}
  >
    <Ionicons name="time-outline" size={22} color={qel.text} />
  </Touchable>
);

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  header: { paddingHorizontal: 16 },
});
