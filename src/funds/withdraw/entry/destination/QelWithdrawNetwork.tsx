import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { NetworkOption } from '@/funds/networks/NetworkOption';
import { availableNetworks, type NetworkInfo } from '@/funds/networks/networks';
import { useDepositRail } from '@/funds/rail/useDepositRail';
import { setWithdrawNetwork } from '@/funds/withdraw/history/destinationPick';
import { tell } from '@/platform/dialogs';
import { Touchable } from '@/ui/controls/Touchable';
import { useSettledRows } from '@/ui/controls/useSettledRows';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { useGoBack } from '@/ui/frame/useGoBack';
import { qel } from '@/ui/tokens';

/** On which network the USDC leaves. */
export function QelWithdrawNetwork() {
  const { t } = useTranslation('qel');
  const goBack = useGoBack('/qwithdraw');
  const networks = availableNetworks(useDepositRail().hlTransfersEnabled);
  // The second tap on what opened this page must not change the network unseen.
  const isSettled = useSettledRows(networks.map(({ id }) => id));

  function choose({ id }: NetworkInfo) {
    if (!isSettled(id)) return;
    setWithdrawNetwork(id);
    goBack();
  }

  const explain = () =>
    void tell({
      title: t('networks.infoTitle'),
      message: t('networks.infoBody'),
      button: t('withdraw.ok'),
    });

  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.header}>
        <QelHeader
          title={t('networks.chooseNetwork')}
          onBack={goBack}
          right={
            <Touchable
              role="button"
              aria-label={t('networks.infoTitle')}
              hitSlop={12}
              onPress={explain}
            >
              <Ionicons name="information-circle-outline" size={22} color={qel.text} />
            </Touchable>
          }
        />
      </View>
      <ScrollView contentContainerStyle={styles.content}>
        {networks.map((network) => (
          <NetworkOption
            key={network.id}
            network={network}
            facts={[
              t(network.withdrawFeeCardKey),
              t('networks.minWithdrawal', { min: network.withdrawMinUsdc }),
              t(network.withdrawArrivalKey),
            ]}
            onPress={() => choose(network)}
          />
        ))}
      </ScrollView>
    </SafeScreenView>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  header: { paddingHorizontal: 16 },
  content: { gap: 12, padding: 16 },
});
