import { createRef } from 'react';
import { View } from 'react-native';
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader';
import { dialogStore } from '@/platform/dialogs';
import { pictures } from '@/platform/pictures';
import { AccentButton } from '../controls/AccentButton';
import { stage } from '../testStage';
import { DrawnQrCode } from './DrawnQrCode';
import { usePictureActions } from './usePictureActions';

const LINK = 'https://vorlo.example/r/TRADER-2041';
const reader = new URL(
  '../../../node_modules/zxing-wasm/dist/reader/zxing_reader.wasm',
  import.meta.url,
);

test('a reader finds the link in a picture of the smallest code', async () => {
  const card = createRef<View>();
  await stage(
    <View ref={card} collapsable={false} style={{ alignItems: 'flex-end', padding: 20 }}>
      <DrawnQrCode value={LINK} size={52} margin={4} />
    </View>,
  );
  prepareZXingModule({ overrides: { locateFile: () => reader.href } });
  const picture = await (await fetch(await pictures.take(card.current!))).blob();
  expect((await readBarcodes(picture)).map(({ text }) => text)).toEqual([LINK]);
});

test('a card without a link has no code, and is drawn', async () => {
  await stage(<DrawnQrCode value="" size={52} margin={4} label="Code" />);
  expect(page.getByRole('img').query()).toBeNull();
});

test('one action runs at a time, and one that fails says so and lets the next one run', async () => {
  const take = vi.spyOn(pictures, 'take').mockRejectedValueOnce(new Error('no memory'));
  const save = vi.spyOn(pictures, 'save').mockRejectedValue(new Error('no photo library'));
  const share = vi.spyOn(pictures, 'share').mockRejectedValue(new Error('no other app'));
  const card = createRef<View>();
  function Card() {
    const actions = usePictureActions(card);
    return (
      <View ref={card}>
        <AccentButton title="Save" onPress={() => actions.save('Save', 'It is in Photos.')} />
      </View>
    );
  }
  await stage(<Card />);
  const button = page.getByRole('button', { name: 'Save' });

  await button.click();
  await expect.poll(() => dialogStore.getState().open).toHaveLength(1);
  expect(dialogStore.getState().open[0]?.message).toContain("Couldn't render the card");
  expect(save).not.toHaveBeenCalled();

  let finish = (_picture: string) => {};
  take.mockReturnValueOnce(new Promise((resolve) => (finish = resolve)));
  await button.click();
  await button.click();
  expect(take).toHaveBeenCalledTimes(2);
  finish('data:,');
  await expect.poll(() => share).toHaveBeenCalledWith('data:,');
  await expect.poll(() => dialogStore.getState().open).toHaveLength(2);
});
