import { StyleSheet, View } from 'react-native';
import { Button } from '@/ui/controls/Button';
import { useAction } from '@/ui/controls/useAction';
import { useGoBack } from '@/ui/frame/useGoBack';
import { Text } from '@/ui/Text';
import { spacing } from '@/ui/tokens';
import { Skeleton } from '../kit/Skeleton';

export const LoadingRoom = ({ symbol }: { symbol: string }) => (
  <View accessible role="progressbar" aria-label={`Loading ${symbol}`} style={styles.room}>
    <Skeleton height={26} width={96} radius={8} />
    <Skeleton height={38} width={172} radius={8} />
    <View style={styles.row}>
      {[1, 2, 3].map((cell) => (
        <Skeleton key={cell} height={46} width="31%" radius={10} />
      ))}
    </View>
    <Skeleton height={280} />
  </View>
);

interface NoRoomProps {
  symbol: string;
  /** There is no such market: to try again leads nowhere. */
  isUnknown: boolean;
  onRetry: () => Promise<unknown>;
}

export function NoRoom({ symbol, isUnknown, onRetry }: NoRoomProps) {
  const goBack = useGoBack('/trade');
  const { run: retry, busy } = useAction(onRetry);
  return (
    <View style={styles.room}>
      <Text>
        {isUnknown ? `There is no market ${symbol}.` : `${symbol} didn't load — try again.`}
      </Text>
      {!isUnknown && (
        <Button variant="ghost" title="Try again" loading={busy} onPress={() => void retry()} />
      )}
      <Button variant="ghost" title="Back to markets" onPress={goBack} />
    </View>
  );
}

const styles = StyleSheet.create({
  room: { gap: spacing.lg, padding: spacing.gutter },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
});
