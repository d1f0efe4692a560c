import { StyleSheet, View } from 'react-native';
import { Button } from '@/ui/controls/Button';
import { Screen } from '@/ui/frame/Screen';
import { useRouteParams } from '@/ui/frame/useRouteParams';
import { Text } from '@/ui/Text';
import { spacing } from '@/ui/tokens';
import { ChartView } from '../chart/ChartView';
import { useTicket } from '../opening/useTicket';

/** The older page of one market. */
export function TradeRoom() {
  const { symbol = 'BTC' } = useRouteParams();
  const { openTicket } = useTicket();
  return (
    <Screen>
      <View style={styles.content}>
        <Text variant="heading" role="heading">
          {symbol}
        </Text>
        <ChartView symbol={symbol} />
      </View>
      <View style={styles.actions}>
        <Button
          title="Buy / Long"
          variant="long"
          onPress={() => openTicket({ symbol, side: 'long' })}
          style={styles.action}
        />
        <Button
          title="Sell / Short"
          variant="short"
          onPress={() => openTicket({ symbol, side: 'short' })}
          style={styles.action}
        />
      </View>
    </Screen>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1, gap: spacing.md },
  actions: { flexDirection: 'row', gap: spacing.md, paddingBottom: spacing.md },
  action: { flex: 1 },
});
