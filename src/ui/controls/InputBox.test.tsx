import { useState } from 'react';
import { View } from 'react-native';
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { stage } from '../testStage';
import { InputBox } from './InputBox';

function Amount({ initial }: { initial: string }) {
  const [text, setText] = useState(initial);
  return (
    <View style={{ margin: 40, width: 200 }}>
      <InputBox
        value={text}
        onChangeText={setText}
        placeholder="Amount"
        unit="USDC"
        maxLength={8}
        selectsAllOnTap={text.endsWith('%')}
      />
    </View>
  );
}

const amount = page.getByRole('textbox', { name: 'Amount' });

test('the first digit replaces a share, also after a second tap', async () => {
  await stage(<Amount initial="33%" />);
  await amount.click();
  await userEvent.keyboard('5');
  await expect.element(amount).toHaveValue('5');

  await userEvent.keyboard('0%');
  await amount.click();
  await userEvent.keyboard('7');
  await expect.element(amount).toHaveValue('7');
});

test('a digit typed at once stays, however late the browser gets to its timers', async () => {
  await stage(<Amount initial="33%" />);
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  await amount.click();
  await userEvent.keyboard('5');
  vi.runAllTimers();
  await userEvent.keyboard('0');
  vi.useRealTimers();
  await expect.element(amount).toHaveValue('50');
});

test('a text that is too long is refused, not cut', async () => {
  await stage(<Amount initial="" />);
  await amount.fill('12500');
  await amount.fill('123456789');
  await expect.element(amount).toHaveValue('12500');
});

test('a tap on its unit goes into the box', async () => {
  await stage(<Amount initial="" />);
  await page.getByText('USDC').click();
  await expect.element(amount).toHaveFocus();
});

test('who cannot see the unit hears which one is chosen', async () => {
  await stage(
    <InputBox
      value="100"
      placeholder="Amount"
      unit="SOL"
      unitAccessibilityLabel="Amount unit"
      onUnitPress={vi.fn()}
    />,
  );
  await expect.element(page.getByRole('button')).toHaveAccessibleName('Amount unit SOL');
  await expect.element(amount).toHaveAccessibleDescription('SOL');
});
