import { StyleSheet, View } from 'react-native';
import { Card } from '@/ui/Card';
import { spacing } from '@/ui/tokens';
import { Skeleton } from './Skeleton';

const CARDS = [0, 1, 2];

/** @param label names what loads, for a screen reader */
export function Loading({ label = 'Loading' }: { label?: string }) {
  return (
    <View accessible role="progressbar" aria-label={label} style={styles.cards}>
      {CARDS.map((card) => (
        <Card key={card} aria-hidden>
          <Skeleton width="40%" />
          <Skeleton width="70%" height={12} />
        </Card>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ cards: { gap: spacing.sm } });
