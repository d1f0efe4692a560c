import { Profiler } from 'react';
import { View } from 'react-native';
import { afterEach, expect, test, vi } from 'vitest';
import { page, type Locator } from 'vitest/browser';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { QText } from '@/ui/QText';
import { stage, takePictures } from '@/ui/testStage';
import { AssetLogo } from './AssetLogo';

vi.mock('@/settings/hosts', async (original) => ({
  ...(await original<object>()),
  APP_SHARE_URL: 'https://site',
  HL_COINS_ORIGIN: 'https://venue',
}));

afterEach(() => void vi.restoreAllMocks());

const drawing = (fill: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 10 10"><rect width="10" height="10" fill="${fill}"/></svg>`;

const MANIFEST = {
  version: 1,
  icons: {
    LISTED: { hash: '0'.repeat(12), type: 'svg' },
    BROKEN: { hash: '1'.repeat(12), type: 'svg' },
  },
};

/** Everything else is not there. */
const FILES: Record<string, [type: string, body: string]> = {
  'https://site/icons/manifest.json': ['application/json', JSON.stringify(MANIFEST)],
  [`https://site/icons/LISTED.svg?v=${'0'.repeat(12)}`]: ['image/svg+xml', drawing('green')],
  [`https://site/icons/BROKEN.svg?v=${'1'.repeat(12)}`]: ['image/svg+xml', '<svg><g></svg>'],
  'https://venue/coins/xyz:BROKEN.svg': ['image/svg+xml', drawing('red')],
  'https://venue/coins/COIN1.svg': ['image/svg+xml', drawing('blue')],
  'https://venue/coins/COIN2.svg': ['image/svg+xml', drawing('pink')],
  'https://venue/coins/PAGE.svg': ['text/html', drawing('blue')],
};

function servePictures(): string[] {
  const asked: string[] = [];
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (input) => {
    asked.push(String(input));
    const [type, body] = FILES[String(input)] ?? ['text/plain', ''];
    return new Response(body, { status: body ? 200 : 404, headers: { 'content-type': type } });
  });
  return asked;
}

const shownAt = (place: Locator): string => {
  const html = decodeURIComponent(place.element().innerHTML);
  return /fill="(\w+)"/.exec(html)?.[1] ?? /ionicons|png/i.exec(html)?.[0] ?? 'letter';
};

test('a logo takes the first source that has one, and ends with a badge or a letter', async () => {
  const asked = servePictures();
  const symbols = [
    'xyz:LISTED',
    'xyz:BROKEN',
    'COIN1',
    'PAGE',
    'xyz:GOLD',
    'xyz:EUR',
    'xyz:OTHER',
    'kPEPE',
    'xyz:TSLA',
  ];
  const screen = await stage(
    <View style={{ gap: 12, padding: 16 }}>
      {symbols.map((symbol) => (
        <View key={symbol} testID={symbol} style={{ flexDirection: 'row', gap: 12 }}>
          {[16, 26, 40].map((size) => (
            <AssetLogo key={size} symbol={symbol} size={size} />
          ))}
          <QText>{symbol}</QText>
        </View>
      ))}
      <AssetLogo symbol="" />
    </View>,
  );
  const shown = () => symbols.map((symbol) => shownAt(screen.getByTestId(symbol)));
  await expect
    .poll(shown)
    .toEqual(['green', 'red', 'blue', 'letter', 'ionicons', 'ionicons', 'letter', 'png', 'png']);
  // One request for all logos of an address, and none for a symbol without a name.
  expect(new Set(asked).size).toBe(asked.length);
  await takePictures('asset-logo');

  // The logo of another market never stays behind.
  await screen.rerender(<AssetLogo symbol="xyz:GOLD" />);
  await expect.element(page.getByRole('img')).not.toBeInTheDocument();
});

test('a token wears no logo of a market, a coin or another token that is called so', async () => {
  servePictures();
  queryClient.setQueryData(queryKeys.markets, [{ symbol: 'BTC' }, { symbol: 'abc:COIN2' }]);
  const names = ['COIN1', 'COIN2', 'BTC', 'pepe', 'usdc', 'TSLA', 'xyz:BROKEN'];
  const screen = await stage(
    <View>
      {names.map((name) => (
        <View key={name} testID={name}>
          <AssetLogo symbol={{ name, isNamesake: false }} />
        </View>
      ))}
      <View testID="second">
        <AssetLogo symbol={{ name: 'COIN1', isNamesake: true }} />
      </View>
    </View>,
  );
  await expect.poll(() => shownAt(screen.getByTestId('COIN1'))).toBe('blue');
  for (const name of [...names.slice(1), 'second']) {
    expect([name, shownAt(screen.getByTestId(name))]).toEqual([name, 'letter']);
  }
});

test('the logos of many coins are drawn together, and not each by itself', async () => {
  let asked = 0;
  vi.spyOn(globalThis, 'fetch').mockImplementation(async () => {
    asked += 1;
    await new Promise((resolve) => setTimeout(resolve, 2 * asked));
    return new Response(drawing('gold'), { headers: { 'content-type': 'image/svg+xml' } });
  });
  const coins = Array.from({ length: 40 }, (_, index) => `MANY${index}`);
  const onRender = vi.fn();
  const screen = await stage(
    <Profiler id="logos" onRender={onRender}>
      {coins.map((coin) => (
        <View key={coin} testID={coin}>
          <AssetLogo symbol={coin} />
        </View>
      ))}
    </Profiler>,
  );
  const shown = () => new Set(coins.map((coin) => shownAt(screen.getByTestId(coin))));
  await expect.poll(shown).toEqual(new Set(['gold']));
  expect(onRender.mock.calls.length).toBeLessThan(10);
});
