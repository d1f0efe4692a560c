import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { NetworkLogo } from './NetworkLogo';
import type { NetworkInfo } from './networks';

interface NetworkOptionProps {
  network: NetworkInfo;
  /** What a transfer on it costs and takes, a line each. */
  facts: readonly string[];
  onPress: () => void;
}

/** A network in the list from which one is chosen. */
export function NetworkOption({ network, facts, onPress }: NetworkOptionProps) {
  return (
    <Touchable
      role="button"
      aria-label={network.name}
      onPress={onPress}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <NetworkLogo network={network} size={44} />
      <View style={styles.texts}>
        <QText size={15} weight="semi">
          {network.ticker}{' '}
          <QText size={13} color={qel.sub}>
            {network.name}
          </QText>
        </QText>
        {facts.map((fact) => (
          <QText key={fact} size={12} color={qel.sub}>
            {fact}
          </QText>
        ))}
      </View>
      <Ionicons name="chevron-forward" size={16} color={qel.sub} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 16,
    borderRadius: 12,
    backgroundColor: qel.card,
  },
  texts: { flex: 1, gap: 4 },
  pressed: { opacity: 0.75 },
});
