/*
 * Draws one sample market as a list row: a round logo, the name with the volume, the price, and a
 * chip with the change. The logo, the price column and the chip have fixed widths and the name
 * column takes what is left, so the figures line up from row to row whatever the length of the
 * names.
 */
import { StyleSheet, View } from 'react-native';
import { ChangeChip } from '@/ui/ChangeChip';
import { NameLine } from '@/ui/figures/NameLine';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { SampleMarket } from './samples';

export function MarketRowExample({ base, name, volume, price, usd, pct }: SampleMarket) {
  // The logo is the first letter of base, such as B for BTC. The text with the volume is held to
  // one line, because a wrapped one would make the row higher than the skeleton that stands for
  // it.
  return (
    <View style={styles.row}>
      <View style={styles.logo}>
        <QText size={12} weight="semi" color={qel.sub}>
          {base[0]}
        </QText>
      </View>
      <View style={styles.name}>
        <NameLine name={base}>
          <QText size={11} weight="med" color={qel.sub} style={styles.quote}>
            /USDC
          </QText>
          <QText size={9} weight="med" color={qel.sub} style={styles.tag}>
            Perp
          </QText>
        </NameLine>
        <QText size={11} color={qel.sub} numberOfLines={1}>
          {`${name} | ${volume}`}
        </QText>
      </View>
      <View style={styles.price}>
        <QText size={15} weight="med">
          {price}
        </QText>
        <QText size={11} color={qel.sub}>
          {usd}
        </QText>
      </View>
      <ChangeChip pct={pct} width={78} height={30} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 16,
    paddingVertical: 9,
  },
  logo: {
    width: 28,
    height: 28,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: qel.input,
  },
  name: { flex: 1, gap: 2 },
  quote: { marginLeft: -3 },
  tag: { paddingHorizontal: 4, borderRadius: 3, backgroundColor: qel.input },
  price: { width: 104, marginRight: 12, alignItems: 'flex-end' },
});
