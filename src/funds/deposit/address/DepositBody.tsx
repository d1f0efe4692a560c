import { useIsFocused } from 'expo-router/react-navigation';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAuth } from '@/auth/authContext';
import { useDepositNetwork } from '@/funds/networks/depositNetwork';
import { NETWORKS } from '@/funds/networks/networks';
import { useDepositRail } from '@/funds/rail/useDepositRail';
import { useRailLook } from '@/funds/rail/useRailLook';
import { AccentButton } from '@/ui/controls/AccentButton';
import { Divider } from '@/ui/Divider';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { AddressArea } from './AddressArea';
import type { SharedAddress } from './DepositCard';
import { DepositDetails } from './DepositDetails';
import { DepositReminder } from './DepositReminder';
import { DepositShareSheet } from './DepositShareSheet';
import { NetworkCard } from './NetworkCard';
import { USDC_CONTRACT_SUFFIX } from './usdcContract';
import type { Reload } from './useAddressLoad';
import { useDepositReminder } from './useDepositReminder';

interface DepositBodyProps {
  reload: Reload | null;
  onReload: (reload: Reload) => void;
  onLeave: () => void;
}

export function DepositBody({ reload, onReload, onLeave }: DepositBodyProps) {
  const { t } = useTranslation('qel');
  const { bottom } = useSafeAreaInsets();
  const isInFront = useIsFocused();
  const { walletAddress = '' } = useAuth();
  const rail = useDepositRail();
  const { ready, minDepositUsd, railBody } = rail;
  const look = useRailLook(rail);
  const reminder = useDepositReminder();
  const [shared, setShared] = useState<SharedAddress | null>(null);

  const chosen = useDepositNetwork();
  // By the last answer of any page, or the network would change while the first read runs.
  const network = NETWORKS[railBody?.hlTransfersEnabled === true ? chosen : 'arbitrum'];
  const isHl = network.id === 'hyperliquid';
  const address = ready ? walletAddress : '';
  const minimum = isHl
    ? t('deposit.hlNoMinimum')
    : t('deposit.minimumDeposit', { min: minDepositUsd });
  const warning = isHl
    ? t('deposit.hlSendOnly')
    : t('deposit.contractWarning', { suffix: USDC_CONTRACT_SUFFIX });

  return (
    <>
      <ScrollView contentContainerStyle={styles.content}>
        <NetworkCard network={network} />
        <View style={styles.card}>
          <AddressArea
            look={look}
            readFailure={rail.readFailure}
            reload={reload}
            onReload={onReload}
            address={address}
            network={network}
            minimum={minimum}
          />
          <QText size={12} color={isHl ? qel.sub : qel.down}>
            {warning}
          </QText>
          <Divider />
          <DepositDetails network={network} minDepositUsd={minDepositUsd} />
        </View>
      </ScrollView>
      {ready && (
        <View style={[styles.footer, { paddingBottom: bottom + 12 }]}>
          <AccentButton
            title={t('deposit.saveAndShareAddress')}
            height={48}
            onPress={() => setShared({ address, network })}
          />
        </View>
      )}
      <DepositShareSheet
        // Only a session that ends takes the address out of an open sheet.
        shared={shared?.address === walletAddress ? shared : null}
        onClose={() => setShared(null)}
      />
      <DepositReminder
        // A sheet stands above all pages, also above one that has been opened since.
        open={reminder.isDue && isInFront}
        minimum={minimum}
        warning={warning}
        onConfirm={reminder.confirm}
        onLeave={onLeave}
      />
    </>
  );
}

const styles = StyleSheet.create({
  content: { gap: 12, paddingHorizontal: 16, paddingTop: 8, paddingBottom: 16 },
  card: { gap: 8, padding: 12, borderRadius: 12, backgroundColor: qel.card },
  footer: { paddingHorizontal: 16, paddingTop: 12 },
});
