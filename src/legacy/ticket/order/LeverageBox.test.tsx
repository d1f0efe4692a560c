import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { stage } from '@/ui/testStage';
import { LeverageBox } from './LeverageBox';

test.each([
  [1, 0, 0, false],
  [5, 48_000, 48_500, false],
  [5, 48_000, 30_000, true],
])(
  'at %sx an estimate of %s beside a quote of %s has moved: %s',
  async (leverage, liquidation, quotedLiquidation, hasMoved) => {
    await stage(
      <LeverageBox
        {...{ leverage, liquidation, quotedLiquidation }}
        maxLeverage={40}
        color="green"
        entry={60_000}
        onChange={() => {}}
        onDragging={() => {}}
      />,
    );
    await expect.element(page.getByText('estimated')).toBeVisible();
    expect(page.getByText(/^Quote moved/).all()).toHaveLength(hasMoved ? 1 : 0);
  },
);
