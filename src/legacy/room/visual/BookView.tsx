import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { fmtPrice, fmtPriceUsdFor, priceDecimals } from '@/lib/priceFormat';
import { Text } from '@/ui/Text';
import { colors, hairlineWidth, spacing, tint, tintOpacity } from '@/ui/tokens';
import { useHlBook } from '@/venue/book/useHlBook';
import { useSzDecimals } from '../../prices/useSzDecimals';
import { bookLadder, type LadderLevel } from './bookLadder';
import { sizeText } from './sizeText';
import { VisualRow } from './VisualRow';

/** The best levels of a market's book, asks above bids. */
export function BookView({ symbol }: { symbol: string }) {
  const book = useHlBook(symbol);
  const szDecimals = useSzDecimals(symbol);
  const { asks, bids, spread } = bookLadder(book);
  const decimals = priceDecimals(book?.bids[0]?.price ?? NaN, szDecimals);
  const rows = (side: 'long' | 'short', levels: readonly (LadderLevel | null)[]) =>
    levels.map((level, place) =>
      level ? (
        <LevelRow
          key={place}
          side={side}
          price={fmtPriceUsdFor(level.price, szDecimals)}
          size={sizeText(level.size)}
          depthPct={level.depthPct}
        />
      ) : (
        <VisualRow key={place} />
      ),
    );
  return (
    <View>
      {rows('short', asks)}
      <View style={styles.spread}>
        <Text variant="monoCaption">
          spread {spread === null ? '—' : `$${fmtPrice(spread, decimals)}`}
        </Text>
      </View>
      {rows('long', bids)}
    </View>
  );
}

interface LevelRowProps {
  side: 'long' | 'short';
  price: string;
  size: string;
  depthPct: number;
}

/** Most levels stay as they are when the book changes: those are not drawn again. */
const LevelRow = memo(function LevelRow({ side, price, size, depthPct }: LevelRowProps) {
  const backgroundColor = tint(colors.side[side], tintOpacity.chip);
  return (
    <VisualRow>
      <View style={[styles.depth, { width: `${depthPct}%`, backgroundColor }]} />
      <Text variant="monoCaption" color={colors.side[side]}>
        {price}
      </Text>
      <Text variant="monoCaption" color={colors.text.secondary}>
        {size}
      </Text>
    </VisualRow>
  );
});

const styles = StyleSheet.create({
  spread: {
    alignItems: 'center',
    marginVertical: spacing.xs,
    paddingVertical: spacing.xs,
    borderTopWidth: hairlineWidth,
    borderBottomWidth: hairlineWidth,
    borderColor: colors.border.hairline,
  },
  depth: { position: 'absolute', top: 0, right: 0, bottom: 0 },
});
