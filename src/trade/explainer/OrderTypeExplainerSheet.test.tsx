import { act } from 'react';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { press, stage, takePictures, until } from '@/ui/testStage';
import { OrderTypeExplainerSheet } from './OrderTypeExplainerSheet';

beforeAll(() => void vi.useFakeTimers());
afterAll(() => void vi.useRealTimers());

const tab = (name: string) => page.getByRole('button', { name, exact: true });
const radio = (name: string) => page.getByRole('radio', { name, exact: true });
const drawing = (name: string) => page.getByRole('img', { name, exact: true });
const shows = (name: string) => until(() => expect(drawing(name).query()).not.toBeNull());

/** The part of the sheet that scrolls down. */
function body(inside: Element): HTMLElement {
  let element = inside as HTMLElement;
  while (getComputedStyle(element).overflowY !== 'auto') element = element.parentElement!;
  return element;
}

test('each type has its page, and a choice changes drawing and text together', async () => {
  await act(() => stage(<OrderTypeExplainerSheet open type="Conditional" onClose={() => {}} />));
  await shows('Conditional Limit Illustration');
  await until(() => expect(tab('Limit').element().getBoundingClientRect().top).toBeLessThan(120));
  await takePictures('conditional');
  body(drawing('Conditional Market Illustration').element()).scrollTop = 10_000;
  await takePictures('conditional-end');

  await press(tab('Limit'));
  await shows('Limit order illustration (Buy)');
  expect(body(drawing('Limit order illustration (Buy)').element()).scrollTop).toBe(0);
  await takePictures('limit-buy');
  await press(radio('Sell'));
  await shows('Limit order illustration (Sell)');
  await expect.element(page.getByText(/^The order executes once .* rises to/)).toBeVisible();
  await takePictures('limit-sell');

  await press(tab('Market'));
  await shows('Market order illustration');
  await takePictures('market');
  await press(tab('TWAP'));
  await shows('TWAP illustration');
  body(drawing('TWAP illustration').element()).scrollTop = 10_000;
  await takePictures('twap');

  await press(tab('Scaled Order'));
  for (const name of ['Flat', 'Ascending', 'Descending', 'Random']) {
    await press(radio(name));
    await shows(`Scaled order illustration (${name})`);
    await expect.element(page.getByText(new RegExp(`^${name}: `))).toBeVisible();
    await takePictures(`scaled-${name}`);
  }
});

test('a page that is not offered gives way to the first one, on the side of the ticket', async () => {
  await act(() =>
    stage(
      <OrderTypeExplainerSheet
        open
        type="Scaled"
        side="sell"
        tabs={['Limit', 'Market']}
        onClose={() => {}}
      />,
    ),
  );
  await shows('Limit order illustration (Sell)');
  expect(tab('TWAP').query()).toBeNull();
});
