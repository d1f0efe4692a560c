import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { NetworkInfo } from '@/funds/networks/networks';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface CautionInfoProps {
  network: NetworkInfo;
  isOpen: boolean;
  onToggle: () => void;
}

/** What else to know of a withdrawal on this network. */
export function CautionInfo({ network, isOpen, onToggle }: CautionInfoProps) {
  const { t } = useTranslation('qel');
  const lines = [
    t(network.withdrawEtaKey),
    t(network.withdrawFeeKey),
    t('withdraw.networkOn', { network: network.name }),
  ];
  return (
    <View style={styles.info}>
      <Touchable
        role="button"
        aria-label={t('withdraw.cautionInfo')}
        aria-expanded={isOpen}
        hitSlop={10}
        onPress={onToggle}
        style={styles.toggle}
      >
        <QText size={13} color={qel.sub}>
          {t('withdraw.cautionInfo')}
        </QText>
        <Ionicons name={isOpen ? 'chevron-up' : 'chevron-down'} size={14} color={qel.sub} />
      </Touchable>
      {isOpen &&
        lines.map((line) => (
          <QText key={line} size={12} color={qel.sub}>
            {line}
          </QText>
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  info: { gap: 6 },
  toggle: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 4 },
});
