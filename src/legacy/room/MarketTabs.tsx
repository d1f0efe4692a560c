import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { PositionPreview } from '@/positions/previews/positionPreview';
import { Touchable } from '@/ui/controls/Touchable';
import { Text } from '@/ui/Text';
import { colors, hairlineWidth, spacing } from '@/ui/tokens';
import { OrdersTab } from './orders/OrdersTab';
import { PositionTab } from './PositionTab';
import { TradersTab } from './traders/TradersTab';

interface MarketTabsProps {
  symbol: string;
  price: number;
  /** The user's own in this market. */
  position?: PositionPreview;
}

const TABS = ['Traders', 'Position', 'Orders'] as const;

/** Who else is in the market, and what the user has there. */
export function MarketTabs({ symbol, price, position }: MarketTabsProps) {
  // A position that comes later does not take the tab from under the thumb.
  const [tab, setTab] = useState<(typeof TABS)[number]>(position ? 'Position' : 'Traders');
  return (
    <View style={styles.content}>
      <View style={styles.tabs}>
        {TABS.map((name) => {
          const isSelected = name === tab;
          return (
            <Touchable
              key={name}
              role="button"
              aria-selected={isSelected}
              onPress={() => setTab(name)}
              style={[styles.tab, isSelected && styles.selected]}
            >
              <Text variant="label" color={isSelected ? colors.text.primary : colors.text.muted}>
                {name}
              </Text>
            </Touchable>
          );
        })}
      </View>
      {tab === 'Traders' && <TradersTab symbol={symbol} price={price} />}
      {tab === 'Position' && <PositionTab symbol={symbol} position={position} />}
      {tab === 'Orders' && <OrdersTab symbol={symbol} />}
    </View>
  );
}

const styles = StyleSheet.create({
  content: { gap: spacing.md },
  tabs: {
    flexDirection: 'row',
    gap: spacing.xl,
    borderBottomWidth: hairlineWidth,
    borderBottomColor: colors.border.hairline,
  },
  tab: {
    minHeight: 44,
    justifyContent: 'center',
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
  },
  selected: { borderBottomColor: colors.accent.paper },
});
