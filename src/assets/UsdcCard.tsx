import Ionicons from '@expo/vector-icons/Ionicons';
import { useState, type ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { AssetLogo } from '@/markets/icons/AssetLogo';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { MarginCells } from './MarginCells';

type UsdcCardProps = ComponentProps<typeof MarginCells>;

/** The money behind the perpetual positions. */
export function UsdcCard(figures: UsdcCardProps) {
  const [isOpen, setIsOpen] = useState(true);
  return (
    <View style={styles.card}>
      <Touchable
        role="button"
        aria-label="USDC"
        aria-expanded={isOpen}
        onPress={() => setIsOpen(!isOpen)}
        hitSlop={8}
        style={styles.head}
      >
        <AssetLogo symbol="USDC" size={26} />
        <QText size={15} weight="semi" style={styles.name}>
          USDC
        </QText>
        <Ionicons name={isOpen ? 'chevron-up' : 'chevron-down'} size={16} color={qel.sub} />
      </Touchable>
      {isOpen && <MarginCells {...figures} />}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12, padding: 14, borderRadius: 12, backgroundColor: qel.card },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  name: { flex: 1 },
});
