import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { fmtDateTime } from '@/lib/timeFormat';
import { dexOf } from '@/lib/venueCoin';
import { Touchable } from '@/ui/controls/Touchable';
import { DexTag } from '@/ui/DexTag';
import { Tag } from '@/ui/figures/Tag';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface HistoryCardProps {
  /** The venue's name of the market. */
  coin: string;
  pair: string;
  tag: string;
  /** Epoch milliseconds. */
  at: number;
  /** The card is a button. */
  onPress?: () => void;
  /** What a screen reader says of such a card, beside its market and time. */
  summary?: string;
  children: ReactNode;
}

/** One order or trade of the past. */
export function HistoryCard({ coin, pair, tag, at, onPress, summary, children }: HistoryCardProps) {
  const dex = dexOf(coin);
  const content = (
    <>
      <View style={styles.head}>
        <QText size={15} weight="semi" numberOfLines={1} adjustsFontSizeToFit style={styles.pair}>
          {pair}
        </QText>
        <Tag text={tag} />
        {dex && <DexTag dex={dex} />}
        <View style={styles.space} />
        <QText size={11} color={qel.sub} numberOfLines={1} style={styles.time}>
          {fmtDateTime(at)}
        </QText>
        {onPress && <Ionicons name="chevron-forward" size={14} color={qel.sub} />}
      </View>
      {children}
    </>
  );
  if (!onPress) return <View style={styles.card}>{content}</View>;
  return (
    <Touchable
      role="button"
      aria-label={`${pair} ${fmtDateTime(at)}`}
      aria-valuetext={summary}
      onPress={onPress}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      {content}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  card: { gap: 6, paddingVertical: 12, borderBottomWidth: 1, borderBottomColor: qel.line },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  pair: { flexShrink: 1 },
  space: { flex: 1 },
  time: { flexShrink: 0 },
  pressed: { opacity: 0.75 },
});
