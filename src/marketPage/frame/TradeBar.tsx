import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { OrderSide } from '@/trade/ticket/intent';
import { KitButton } from '@/ui/controls/KitButton';
import { usePageFoot } from '@/ui/frame/pageFeet';
import { qel } from '@/ui/tokens';

interface TradeBarProps {
  /** What the buttons say. */
  buy: string;
  sell: string;
  onTrade: (side: OrderSide) => void;
}

/** At the foot of the page, whatever is scrolled. */
export function TradeBar({ buy, sell, onTrade }: TradeBarProps) {
  const sides = [
    { side: 'long', title: buy, fill: qel.up },
    { side: 'short', title: sell, fill: qel.down },
  ] as const;
  const { bottom } = useSafeAreaInsets();
  return (
    <View onLayout={usePageFoot()} style={[styles.bar, { paddingBottom: Math.max(10, bottom) }]}>
      {sides.map(({ side, title, fill }) => (
        <KitButton
          key={side}
          title={title}
          fill={fill}
          color="#FFFFFF"
          weight="semi"
          height={44}
          textSize={15}
          onPress={() => onTrade(side)}
          style={styles.side}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    gap: 8,
    paddingHorizontal: 16,
    paddingTop: 8,
    borderTopWidth: 1,
    borderTopColor: qel.line,
    backgroundColor: qel.bg,
  },
  side: { flex: 1 },
});
