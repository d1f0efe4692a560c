import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { NetworkLogo } from '@/funds/networks/NetworkLogo';
import { NETWORKS, type NetworkId } from '@/funds/networks/networks';
import { Touchable } from '@/ui/controls/Touchable';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface NetworkChipProps {
  id: NetworkId | null;
  isWrong: boolean;
}

/** On which network the USDC goes, and the way to another one. */
export function NetworkChip({ id, isWrong }: NetworkChipProps) {
  const { t } = useTranslation('qel');
  const network = id && NETWORKS[id];
  return (
    <Touchable
      role="button"
      aria-label={network ? network.name : t('withdraw.selectNetwork')}
      hitSlop={8}
      onPress={() => pushGuarded('/qwithdraw-network')}
      style={({ pressed }) => [styles.chip, isWrong && styles.wrong, pressed && styles.pressed]}
    >
      {network ? (
        <NetworkLogo network={network} size={20} />
      ) : (
        <Ionicons name="globe-outline" size={20} color={qel.sub} />
      )}
      <QText size={13} weight="med" color={network ? qel.text : qel.hint}>
        {network ? network.ticker : t('withdraw.selectNetwork')}
      </QText>
      <Ionicons name="chevron-down" size={14} color={qel.sub} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 8,
    height: 36,
    paddingHorizontal: 12,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: qel.input,
    backgroundColor: qel.input,
  },
  wrong: { borderColor: qel.down },
  pressed: { opacity: 0.75 },
});
