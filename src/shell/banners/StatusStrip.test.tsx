import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { stage } from '@/ui/testStage';
import { Text } from '@/ui/Text';
import { StatusStrip } from './StatusStrip';

const STATUS_BAR = 40;

const box = (text: string) => page.getByText(text).element().getBoundingClientRect();

test.each([
  ['no strip', undefined, undefined],
  ['one strip', 'first', undefined],
  ['the other strip', undefined, 'second'],
  ['both strips', 'first', 'second'],
])('with %s the phone’s status bar is kept free once', async (_, first, second) => {
  await stage(
    <SafeAreaInsetsContext value={{ top: STATUS_BAR, bottom: 0, left: 0, right: 0 }}>
      <StatusStrip text={first}>
        <StatusStrip text={second}>
          <SafeScreenView>
            <Text>page</Text>
          </SafeScreenView>
        </StatusStrip>
      </StatusStrip>
    </SafeAreaInsetsContext>,
  );
  const lines = [first, second, 'page'].filter((text) => text !== undefined).map(box);
  const gaps = lines.map(({ top }, index) => top - (lines[index - 1]?.bottom ?? 0));
  expect(gaps.map((gap) => gap >= STATUS_BAR)).toEqual(lines.map((_, index) => index === 0));
});
