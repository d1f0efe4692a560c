import Ionicons from '@expo/vector-icons/Ionicons';
import { useState, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { pastedText } from '@/platform/clipboard';
import { AlertText } from '@/ui/AlertText';
import { AccentButton } from '@/ui/controls/AccentButton';
import { ProblemLine } from '@/ui/figures/ProblemLine';
import { PageFoot } from '@/ui/frame/PageFoot';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { QText } from '@/ui/QText';
import { colors, qel } from '@/ui/tokens';
import { ScanAddressModal } from '../scanner/ScanAddressModal';
import { ActionChip } from './ActionChip';
import { AddressField } from './AddressField';
import type { CheckedDestination, Destination } from './destination';
import { NetworkChip } from './NetworkChip';

interface AddressStepProps {
  destination: Destination;
  checked: CheckedDestination;
  onAddress: (text: string) => void;
  /** Stands above all. */
  banner: ReactNode;
  isPaused: boolean;
  onNext: () => void;
}

export function AddressStep({
  destination: { address, network },
  checked: { problem, warning, lacksNetwork, isGood },
  onAddress,
  banner,
  isPaused,
  onNext,
}: AddressStepProps) {
  const { t } = useTranslation('qel');
  const [isScanning, setIsScanning] = useState(false);
  const asksForNetwork = address !== '' && lacksNetwork;

  async function paste() {
    const text = (await pastedText()).trim();
    if (text) onAddress(text);
  }

  return (
    <>
      <SteadyScroll
        endsAboveKeyboard
        keyboardDismissMode="on-drag"
        contentContainerStyle={styles.content}
      >
        {banner}
        <NetworkChip id={network} isWrong={asksForNetwork} />
        <AddressField value={address} onChange={onAddress} network={network} />
        <ProblemLine problem={problem && t(problem)} />
        {warning && (
          <View role="status" style={styles.warning}>
            <Ionicons name="alert-circle" size={16} color={colors.margin.caution} />
            <QText size={13} style={styles.warningText}>
              {t(warning)}
            </QText>
          </View>
        )}
        <View style={styles.actions}>
          <ActionChip
            title={t('withdraw.addressBook')}
            icon="person-outline"
            onPress={() => pushGuarded('/qwithdraw-recent')}
          />
          <ActionChip
            title={t('withdraw.paste')}
            icon="clipboard-outline"
            onPress={() => void paste()}
          />
          <ActionChip
            title={t('withdraw.scan')}
            label={t('withdraw.scanA11y')}
            icon="scan-outline"
            onPress={() => setIsScanning(true)}
          />
          <ActionChip
            title={t('withdraw.clear')}
            icon="close-outline"
            onPress={() => onAddress('')}
          />
        </View>
        {asksForNetwork && (
          <View style={styles.alert}>
            <Ionicons name="alert-circle-outline" size={16} color={qel.down} />
            <AlertText size={13} color={qel.text}>
              {t('withdraw.pleaseSelectNetwork')}
            </AlertText>
          </View>
        )}
      </SteadyScroll>
      <PageFoot>
        <AccentButton
          title={t('withdraw.next')}
          height={48}
          disabled={!isGood || isPaused}
          onPress={onNext}
        />
      </PageFoot>
      <ScanAddressModal
        visible={isScanning}
        onClose={() => setIsScanning(false)}
        onScanned={onAddress}
      />
    </>
  );
}

const styles = StyleSheet.create({
  content: { gap: 16, padding: 16 },
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  warning: { flexDirection: 'row', gap: 8 },
  warningText: { flex: 1 },
  alert: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 12,
    borderRadius: 12,
    backgroundColor: qel.downBg,
  },
});
