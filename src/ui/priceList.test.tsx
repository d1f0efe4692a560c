import { memo } from 'react';
import { ScrollView, View } from 'react-native';
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { createStore, useStore } from 'zustand';
import { fmtPrice } from '@/lib/priceFormat';
import { ChangeChip } from './ChangeChip';
import { DexTag } from './DexTag';
import { QText } from './QText';
import { stage, takePictures } from './testStage';

const ROWS = 200;
const coins = Array.from({ length: ROWS }, (_, index) => `COIN${index + 1}`);

test('a price that moves draws one row of the list', async () => {
  const prices = createStore<Record<string, number>>(() =>
    Object.fromEntries(coins.map((coin, index) => [coin, 100 + index])),
  );
  let drawn = 0;
  const Row = memo(function Row({ coin }: { coin: string }) {
    const price = useStore(prices, (all) => all[coin]!);
    drawn++;
    return (
      <View style={{ flexDirection: 'row', alignItems: 'center', gap: 8, padding: 12 }}>
        <QText size={15} weight="semi">
          {coin}
        </QText>
        <DexTag dex="xyz" />
        <QText size={15} style={{ flex: 1, textAlign: 'right' }}>
          {fmtPrice(price)}
        </QText>
        <ChangeChip pct={price / 100 - 1} />
      </View>
    );
  });
  await stage(
    <ScrollView>
      {coins.map((coin) => (
        <Row key={coin} coin={coin} />
      ))}
    </ScrollView>,
  );
  expect(drawn).toBe(ROWS);

  for (const coin of coins) {
    prices.setState({ [coin]: 4_321.5 });
    await Promise.resolve(); // React shows each price before the next one moves
  }
  expect(page.getByText('4,321.5').elements()).toHaveLength(ROWS);
  expect(drawn - ROWS).toBe(ROWS);
  await takePictures('price-list');
});
