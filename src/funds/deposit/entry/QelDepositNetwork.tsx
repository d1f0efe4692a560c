import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useRegionRestricted } from '@/auth/profile/regionRestricted';
import { setDepositNetwork } from '@/funds/networks/depositNetwork';
import { availableNetworks, type NetworkInfo } from '@/funds/networks/networks';
import { useDepositRail } from '@/funds/rail/useDepositRail';
import { Touchable } from '@/ui/controls/Touchable';
import { useSettledRows } from '@/ui/controls/useSettledRows';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { useGoBack } from '@/ui/frame/useGoBack';
import { useRouteParams } from '@/ui/frame/useRouteParams';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { DepositsRestricted } from './DepositsRestricted';
import { NetworkChoice } from './NetworkChoice';

/** On which network the USDC will be sent. */
export function QelDepositNetwork() {
  const { t } = useTranslation('qel');
  const leadsOn = useRouteParams().next === 'deposit';
  const goBack = useGoBack(leadsOn ? '/qassets' : '/qdeposit');
  const isRestricted = useRegionRestricted();

  function choose({ id }: NetworkInfo) {
    setDepositNetwork(id);
    if (leadsOn) pushGuarded('/qdeposit');
    else goBack();
  }

  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.header}>
        <QelHeader title={t('networks.chooseNetwork')} onBack={goBack} />
      </View>
      {isRestricted ? <DepositsRestricted /> : <Networks onChoose={choose} />}
    </SafeScreenView>
  );
}

function Networks({ onChoose }: { onChoose: (network: NetworkInfo) => void }) {
  const { t } = useTranslation('qel');
  const { hlTransfersEnabled, minDepositUsd } = useDepositRail();
  const networks = availableNetworks(hlTransfersEnabled);
  // The second tap on what opened this page must not change the network unseen.
  const isSettled = useSettledRows(networks.map(({ id }) => id));
  const guide = [t('networks.cexGuidePrompt'), t('networks.cexGuideLink')] as const;
  return (
    <ScrollView contentContainerStyle={styles.content}>
      <QText size={12} color={qel.sub}>
        {t('networks.wrongNetworkLoss')}
      </QText>
      {networks.map((network) => (
        <NetworkChoice
          key={network.id}
          network={network}
          minDepositUsd={minDepositUsd}
          onPress={() => isSettled(network.id) && onChoose(network)}
        />
      ))}
      <Touchable
        role="link"
        aria-label={guide.join(' ')}
        hitSlop={12}
        onPress={() => pushGuarded('/qcexguide')}
        style={({ pressed }) => [styles.guide, pressed && styles.pressed]}
      >
        <QText size={13} color={qel.sub} style={styles.centred}>
          {guide[0]}{' '}
          <QText size={13} weight="semi">
            {guide[1]}
          </QText>
        </QText>
      </Touchable>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  header: { paddingHorizontal: 16 },
  content: { gap: 12, padding: 16 },
  guide: { alignSelf: 'center', marginTop: 12 },
  centred: { textAlign: 'center' },
  pressed: { opacity: 0.75 },
});
