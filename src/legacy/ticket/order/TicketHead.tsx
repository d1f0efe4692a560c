import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';
import { hlCoin } from '@/lib/venueCoin';
import { Touchable } from '@/ui/controls/Touchable';
import { Text } from '@/ui/Text';
import { colors, spacing } from '@/ui/tokens';
import { useLiveMark } from '@/venue/prices/useLiveMarks';
import { fmtCoinPrice } from '../../prices/coinPrice';

interface TicketHeadProps {
  symbol: string;
  /** As the list of markets has it. */
  price: number;
  szDecimals?: number;
  onClose: () => void;
}

export function TicketHead({ symbol, price, szDecimals, onClose }: TicketHeadProps) {
  return (
    <View style={styles.head}>
      <View style={styles.market}>
        <Text variant="title" role="heading" numberOfLines={1}>
          {symbol}
        </Text>
        <MarkPrice symbol={symbol} listed={price} szDecimals={szDecimals} />
      </View>
      <Touchable role="button" aria-label="Close" hitSlop={12} onPress={onClose}>
        <Ionicons name="close" size={24} color={colors.text.primary} />
      </Touchable>
    </View>
  );
}

interface MarkPriceProps {
  symbol: string;
  listed: number;
  szDecimals?: number;
}

/** Alone in being drawn again with every price. */
function MarkPrice({ symbol, listed, szDecimals }: MarkPriceProps) {
  const live = useLiveMark(hlCoin(symbol));
  return (
    <Text variant="mono" color={colors.text.secondary}>
      {fmtCoinPrice(live ?? (listed || undefined), szDecimals)}
    </Text>
  );
}

const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    justifyContent: 'space-between',
    gap: spacing.md,
  },
  market: { flexShrink: 1, gap: spacing.xs },
});
