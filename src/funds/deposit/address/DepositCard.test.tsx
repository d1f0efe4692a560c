import { createRef, Suspense } from 'react';
import type { View } from 'react-native';
import { expect, test } from 'vitest';
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader';
import { availableNetworks } from '@/funds/networks/networks';
import { pictures } from '@/platform/pictures';
import { stage } from '@/ui/testStage';
import { DepositCard } from './DepositCard';

const ADDRESS = '0xef41aa3811adc151ace688b4d8d8b74b622e6c61';
const reader = new URL(
  '../../../../node_modules/zxing-wasm/dist/reader/zxing_reader.wasm',
  import.meta.url,
);

test.each(availableNetworks(true))(
  'a reader finds the address under the logo of $name',
  async (network) => {
    prepareZXingModule({ overrides: { locateFile: () => reader.href } });
    const card = createRef<View>();
    await stage(
      <Suspense>
        <DepositCard ref={card} address={ADDRESS} network={network} />
      </Suspense>,
    );
    await expect.poll(() => card.current).not.toBeNull();
    const picture = await (await fetch(await pictures.take(card.current!))).blob();
    expect((await readBarcodes(picture)).map(({ text }) => text)).toEqual([ADDRESS]);
  },
);
