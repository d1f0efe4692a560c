import { useState } from 'react';
import { View } from 'react-native';
import { describe, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { BoltAvatar } from './BoltAvatar';
import { ChangeChip } from './ChangeChip';
import { AccentButton } from './controls/AccentButton';
import { DarkButton } from './controls/DarkButton';
import { QCheck } from './controls/QCheck';
import { QelSlider, SLIDER_EDGE_INSET } from './controls/QelSlider';
import { QSwitch } from './controls/QSwitch';
import { useAction } from './controls/useAction';
import { DexTag } from './DexTag';
import { QelHeader } from './frame/QelHeader';
import { QText } from './QText';
import { UnderlineTabs } from './tabs/UnderlineTabs';
import { finger, picture, stage, takePictures } from './testStage';
import { qel } from './tokens';

const nothing = () => {};
const button = (name: string) => page.getByRole('button', { name });
const row = { flexDirection: 'row', alignItems: 'center', gap: 12 } as const;

describe('one family', () => {
  picture('of buttons', async () => {
    await stage(
      <View style={{ padding: 16, gap: 16 }}>
        <QelHeader title="Buttons" onBack={nothing} right={<BoltAvatar />} />
        <AccentButton title="Buy / Long" onPress={nothing} />
        <AccentButton title="Under the finger" onPress={nothing} />
        <AccentButton title="Buy / Long" disabled />
        <AccentButton title="Buy" busy busyTitle="Placing order…" />
        <AccentButton title="Buy / Long" busy busyTitle="" />
        <DarkButton title="Max" onPress={nothing} />
        <DarkButton title="Max" disabled />
        <DarkButton title="Close position" busy />
        <View style={row}>
          <DarkButton title="Cancel" style={{ flex: 1 }} />
          <AccentButton title="Confirm" style={{ flex: 1 }} />
        </View>
      </View>,
    );
    const { x, y } = button('Under the finger').element().getBoundingClientRect();
    await finger.down(x + 50, y + 20);
    await takePictures('kit-buttons');
    await finger.up();
  });

  picture('of everything else', async () => {
    await stage(
      <View style={{ padding: 16, gap: 16 }}>
        <UnderlineTabs tabs={['Favorites', 'Hot', 'Gainers']} active={1} onChange={nothing} />
        <UnderlineTabs
          scrollable
          size={16}
          tabs={['Positions', 'Open orders', 'Holdings', 'Order history', 'Trades', 'TWAP']}
          active={0}
          onChange={nothing}
        />
        <View style={row}>
          {[0, 12.345, -3.2, NaN].map((pct) => (
            <ChangeChip key={pct} pct={pct} width={70} />
          ))}
        </View>
        <View style={row}>
          <QText weight="semi">BTC</QText>
          <DexTag dex="xyz" />
          <View>
            <QText color={qel.up}>1,111.11</QText>
            <QText color={qel.down}>8,888.88</QText>
          </View>
        </View>
        <QCheck checked label="Reduce only" onPress={nothing} />
        <QCheck checked={false} label="Post only" onPress={nothing} onLabelPress={nothing} />
        <View style={row}>
          <QSwitch value accessibilityLabel="Price alerts" onValueChange={nothing} />
          <QSwitch value={false} accessibilityLabel="News" onValueChange={nothing} />
          <QSwitch value disabled accessibilityLabel="Off limits" onValueChange={nothing} />
        </View>
        <View style={{ paddingHorizontal: SLIDER_EDGE_INSET }}>
          <QelSlider value={0} onChange={nothing} />
          <QelSlider value={33.333} onChange={nothing} />
          <QelSlider value={150} onChange={nothing} />
        </View>
        <View style={row}>
          <BoltAvatar size={22} />
          <BoltAvatar size={40} />
          <BoltAvatar size={72} />
        </View>
      </View>,
    );
    await takePictures('kit-controls');
  });
});

describe('a touch', () => {
  /** Which control answers a click at a point of the window. */
  const clickAt = (x: number, y: number) =>
    userEvent.click(page.getByTestId('all'), { position: { x, y }, force: true });

  test.each([
    ['the middle of the box', 107, 'box'],
    ['8 points before it', 93, 'box'],
    ['the gap between box and label', 118, 'box'],
    ['the label', 130, 'label'],
    ['beside both', 90, null],
  ])('on %s of an explained check box reaches one control', async (_, x, answers) => {
    const pressed: string[] = [];
    await stage(
      <View testID="all" style={{ width: 390, height: 200, paddingLeft: 100, paddingTop: 100 }}>
        <QCheck
          checked={false}
          label="Post only"
          onPress={() => pressed.push('box')}
          onLabelPress={() => pressed.push('label')}
        />
      </View>,
    );
    await clickAt(x, 107);
    expect(pressed).toEqual(answers ? [answers] : []);
  });

  test('on a switch reports the other value, and leaves the drawn one to its owner', async () => {
    const onValueChange = vi.fn();
    await stage(
      <View testID="all" style={{ width: 390, height: 200, padding: 20 }}>
        <QSwitch value accessibilityLabel="News" onValueChange={onValueChange} />
        <QSwitch value disabled accessibilityLabel="Off limits" onValueChange={onValueChange} />
      </View>,
    );
    await clickAt(15, 15);
    expect(onValueChange.mock.calls).toEqual([[false]]);
    await expect.element(page.getByRole('switch', { name: 'News' })).toBeChecked();
    await clickAt(30, 52);
    expect(onValueChange).toHaveBeenCalledTimes(1);
    await expect.element(page.getByRole('switch', { name: 'Off limits' })).toBeDisabled();
  });
});

test('a scrollable strip brings its active tab into view', async () => {
  const tabs = ['Positions', 'Open orders', 'Holdings', 'Order history', 'Trades', 'Transfers'];
  function Strip() {
    const [active, setActive] = useState(0);
    return (
      <>
        <UnderlineTabs scrollable tabs={tabs} active={active} onChange={setActive} />
        <AccentButton title="Last" onPress={() => setActive(5)} />
      </>
    );
  }
  await stage(<Strip />);
  await expect.element(button('Transfers')).not.toBeInViewport({ ratio: 1 });
  await userEvent.click(button('Last'));
  await expect.element(button('Transfers')).toBeInViewport({ ratio: 1 });
  await expect.element(button('Transfers')).toHaveAttribute('aria-selected', 'true');
});

test('a tab of a scrollable strip is touched as far around its word as any other', async () => {
  const choose = vi.fn();
  await stage(
    <View style={{ padding: 20 }}>
      <UnderlineTabs scrollable tabs={['Hot', 'Gainers']} active={0} onChange={choose} />
    </View>,
  );
  const { x, top, bottom } = button('Gainers').element().getBoundingClientRect();
  for (const y of [top - 6, bottom + 6]) {
    await finger.down(x + 10, y);
    await finger.up();
  }
  await expect.poll(() => choose.mock.calls).toEqual([[1], [1]]);
});

test('a tab stays under the thumb while its count changes', async () => {
  const strip = (count: string) => (
    <UnderlineTabs tabs={[`Open Orders (${count})`, 'Past orders']} active={0} onChange={nothing} />
  );
  const { rerender } = await stage(strip('—'));
  const tab = button('Open Orders (—)').element();
  await rerender(strip('3'));
  expect(button('Open Orders (3)').element()).toBe(tab);
});

describe('an action', () => {
  async function showAction(action: () => Promise<void>, onError?: (error: unknown) => void) {
    function Owner() {
      const { run, busy, done, error } = useAction(action, { onError });
      return (
        <>
          <AccentButton title="Buy" busy={busy} busyTitle="Placing…" onPress={run} />
          <QText>{error instanceof Error ? error.message : done ? 'done' : 'not yet'}</QText>
        </>
      );
    }
    return stage(<Owner />);
  }

  test('runs once, however quick the taps', async () => {
    const sent = openPromise();
    const action = vi.fn(() => sent.promise);
    await showAction(action);
    const buy = button('Buy').element() as HTMLElement;
    buy.click();
    buy.click();
    await expect.element(button('Placing…')).toBeDisabled();
    expect(action.mock.calls).toEqual([[]]);
    sent.resolve();
    await expect.element(page.getByText('done')).toBeVisible();
    await expect.element(button('Buy')).toBeEnabled();
  });

  test('that fails frees the button and tells the caller, with a reason in any case', async () => {
    const onError = vi.fn(() => {
      throw new Error('nobody sees this');
    });
    await showAction(() => Promise.reject(), onError);
    await userEvent.click(button('Buy'));
    await expect.element(page.getByText('action failed')).toBeVisible();
    await expect.element(button('Buy')).toBeEnabled();
    expect(onError.mock.calls).toEqual([[undefined]]);
  });

  test('reports its failure also when its screen has gone', async () => {
    const sent = openPromise();
    const onError = vi.fn();
    const screen = await showAction(() => sent.promise, onError);
    await userEvent.click(button('Buy'));
    await screen.unmount();
    const failure = new Error('offline');
    sent.reject(failure);
    await expect.poll(() => onError.mock.calls).toEqual([[failure]]);
  });
});

/** A promise that the test ends by itself. */
function openPromise() {
  let resolve!: () => void;
  let reject!: (reason: Error) => void;
  const promise = new Promise<void>((...ends) => {
    [resolve, reject] = ends;
  });
  return { promise, resolve, reject };
}
