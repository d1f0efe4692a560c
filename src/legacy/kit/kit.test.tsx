import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { expect, test, vi } from 'vitest';
import { page, type Locator } from 'vitest/browser';
import { Button } from '@/ui/controls/Button';
import { Input } from '@/ui/controls/Input';
import { Sheet } from '@/ui/sheets/Sheet';
import { finger, stage, takePictures } from '@/ui/testStage';
import { colors } from '@/ui/tokens';
import { Badge } from './Badge';
import { DetailRow } from './DetailRow';
import { Dropdown } from './Dropdown';
import { EmptyState } from './EmptyState';
import { ErrorState } from './ErrorState';
import { Loading } from './Loading';
import { MiniLineChart } from './MiniLineChart';
import { SegmentedControl } from './SegmentedControl';
import { TallForm } from './TallForm';
import { ToggleChip } from './ToggleChip';

const nothing = () => {};
const button = (name: string) => page.getByRole('button', { name, exact: true });
const column = { gap: 12, padding: 16 } as const;
const row = { flexDirection: 'row', flexWrap: 'wrap', gap: 8 } as const;

const SIDES = [
  { label: 'BUY / LONG', value: 'long' },
  { label: 'SELL / SHORT', value: 'short' },
] as const;

function Controls() {
  const [side, setSide] = useState<'long' | 'short'>('long');
  const [share, setShare] = useState('25%');
  return (
    <ScrollView style={{ backgroundColor: colors.bg.base }} contentContainerStyle={column}>
      <View style={row}>
        <Badge label="Member" />
        <Badge label="Armed" tone="positive" />
        <Badge label="Rejected" tone="negative" />
        <Badge label="Testnet · reduceOnly, agent-signed" tone="warning" />
        <Badge label="Paper" tone="paper" />
      </View>
      <SegmentedControl
        options={SIDES}
        value={side}
        onChange={setSide}
        activeColor={colors.side[side]}
      />
      <SegmentedControl options={SIDES} value={side} onChange={setSide} />
      <View style={row}>
        {['25%', '50%', '100%'].map((label) => (
          <ToggleChip
            key={label}
            look="share"
            label={label}
            isOn={label === share}
            onPress={() => setShare(label)}
          />
        ))}
      </View>
      <View style={row}>
        <ToggleChip label="✓ Verified" isOn onPress={nothing} />
        <ToggleChip label="Following" isOn={false} onPress={nothing} />
        <ToggleChip label="% equity" isOn={false} disabled onPress={nothing} />
      </View>
      <DetailRow name="Size" value="1,234,567.123456 xyz:SUPERLONGNAMEDMARKET" />
      <DetailRow name="Liquidation price" value="$61,234" color={colors.margin.caution} />
      <ErrorState onRetry={nothing} />
      <EmptyState
        title="No open positions"
        body="Positions you open show here, with their stops and their liquidation price."
        actionLabel="Explore markets"
        onAction={nothing}
      />
      <Loading label="Loading markets…" />
    </ScrollView>
  );
}

test('controls, rows and what stands in for a list', async () => {
  await stage(<Controls />);
  await takePictures('kit');
  await button('SELL / SHORT').first().click();
  await expect.element(button('SELL / SHORT').last()).toHaveAttribute('aria-selected', 'true');
  await expect.element(button('BUY / LONG').last()).toHaveAttribute('aria-selected', 'false');
});

test('a button that leads nowhere is not drawn', async () => {
  await stage(
    <>
      <ErrorState />
      <EmptyState title="Nothing here" body="Yet." actionLabel="Explore" />
    </>,
  );
  await expect.element(page.getByText('Nothing here')).toBeVisible();
  expect(page.getByRole('button').all()).toEqual([]);
});

test('a finger on the line finds its points', async () => {
  const onScrub = vi.fn();
  await stage(
    <View style={{ width: 200 }}>
      <MiniLineChart points={[{ y: 1 }, { y: 3 }, { y: 2 }]} onScrub={onScrub} />
    </View>,
  );
  await expect.poll(() => document.querySelector('path')).not.toBeNull();
  await finger.down(0, 60);
  await finger.move(55, 60);
  await finger.move(260, 60);
  await takePictures('line');
  await finger.up();
  expect(onScrub.mock.calls.flat().filter((index, at, all) => index !== all[at - 1])).toEqual([
    0,
    1,
    2,
    undefined,
  ]);
});

test('a menu opens below its button, inside the window', async () => {
  const onChange = vi.fn();
  await stage(
    <View style={{ alignItems: 'flex-end' }}>
      <Dropdown
        value="30D"
        options={['1D', '7D', '30D', 'All time']}
        onChange={onChange}
        accessibilityLabel="Time period"
      />
    </View>,
  );
  await button('Time period').click();
  const option = button('All time');
  await expect.element(option).toBeVisible();
  await takePictures('dropdown');
  const menu = option.element().parentElement!.getBoundingClientRect();
  const trigger = button('Time period').element().getBoundingClientRect();
  expect(menu.right).toBe(window.innerWidth - 8);
  expect(menu.top).toBe(trigger.bottom + 4);

  await option.click();
  expect(onChange).toHaveBeenCalledExactlyOnceWith('All time');
  await expect.element(option).not.toBeInTheDocument();

  await button('Time period').click();
  await button('Close').click({ position: { x: 10, y: 400 } });
  await expect.element(option).not.toBeInTheDocument();
  expect(onChange).toHaveBeenCalledOnce();
});

test('above a keyboard, the box that is typed into stays in sight of its button', async () => {
  const view = window.visualViewport!;
  const height = vi.spyOn(view, 'height', 'get');
  await stage(
    // As high as in the app, also where a keyboard covers it.
    <View style={{ height: window.innerHeight }}>
      <Sheet tall open onClose={nothing} label="Order">
        <TallForm foot={<Button title="Place" />}>
          <View style={{ height: 300 }} />
          <Input label="Size" />
          <View style={{ height: 300 }} />
        </TallForm>
      </Sheet>
    </View>,
  );
  const edges = (control: Locator) => control.element().getBoundingClientRect();
  const [sheet, box] = [page.getByRole('dialog'), page.getByRole('textbox', { name: 'Size' })];
  await expect.element(box).toBeInTheDocument();
  // Nobody reaches a box before its sheet has risen.
  await expect.poll(() => edges(sheet).bottom).toBeCloseTo(window.innerHeight, 1);
  await box.click();
  await expect.element(box).toHaveFocus();
  height.mockReturnValue(window.innerHeight - 400);
  view.dispatchEvent(new Event('resize'));
  await expect
    .poll(() => {
      const [head, typed, foot] = [edges(sheet), edges(box), edges(button('Place'))];
      return foot.bottom < 444 && typed.bottom <= foot.top && typed.top > head.top;
    })
    .toBe(true);
  height.mockRestore();
});
