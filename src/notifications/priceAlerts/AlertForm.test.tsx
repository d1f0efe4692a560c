import type { NewPriceAlert } from '@contract/backend';
import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext, type AuthContextValue } from '@/auth/authContext';
import { api } from '@/core/backend/api';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { InputBox } from '@/ui/controls/InputBox';
import { stage } from '@/ui/testStage';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { AlertForm } from './AlertForm';
import { AlertNote } from './AlertNote';
import { AlertPricesProvider } from './AlertPricesProvider';

vi.mock('./AlertNote', { spy: true });
vi.mock('@/ui/controls/InputBox', { spy: true });

const { say, pass } = fakeBrowserVenue();

const MARKET = { symbol: 'BTC', name: 'Bitcoin', szDecimals: 5, price: '96000' };

beforeEach(async () => {
  vi.spyOn(api, 'GET').mockImplementation((async (path: string) => ({
    data: path === '/v1/markets' ? [MARKET] : MARKET,
    response: new Response(),
  })) as never);
  await stage(
    <AuthContext value={{ status: 'authenticated' } as AuthContextValue}>
      <AppQueryProvider>
        <AlertPricesProvider symbol="BTC">
          <AlertForm symbol="BTC" onCreated={() => {}} />
        </AlertPricesProvider>
      </AppQueryProvider>
    </AuthContext>,
  );
  await pass(500);
});

const value = page.getByRole('textbox', { name: 'Value' });

test('a price that moves draws its lines, and neither the value nor the note', async () => {
  expect(value.element()).toHaveValue('96000');

  vi.mocked(InputBox).mockClear();
  vi.mocked(AlertNote).mockClear();
  for (let tid = 1; tid <= 20; tid++) {
    const px = String(97_000 + tid);
    say('trades', [{ coin: 'BTC', px, sz: '1', side: 'B', time: Date.now(), tid }]);
    await pass(400);
  }
  expect(page.getByText('≈ $97,020').query()).not.toBeNull();
  expect(value.element()).toHaveValue('96000');
  expect(InputBox).not.toHaveBeenCalled();
  expect(AlertNote).not.toHaveBeenCalled();
});

test('the key of an alert outlives its failures, and ends with an edit or when it is refused', async () => {
  const keys: unknown[] = [];
  const post = vi.spyOn(api, 'POST');
  async function submit(status: number, code?: string) {
    post.mockImplementationOnce((async (_path: string, { body }: { body: NewPriceAlert }) => {
      keys.push(body.idempotencyKey);
      return { error: { error: { code } }, response: new Response(null, { status }) };
    }) as never);
    await act(() => page.getByRole('button', { name: 'Create Alert' }).click());
    await pass(100);
  }
  const limit = page.getByText('You can have up to 10 alerts');

  await submit(422, 'PRICE_ALERT_LIMIT');
  expect(limit.query()).not.toBeNull();
  await submit(503);
  await submit(409, 'CONFLICT');
  await submit(500);
  await act(() => page.getByRole('textbox', { name: 'Note' }).fill('wake me'));
  expect(limit.query()).toBeNull();
  await submit(422, 'INVALID_INPUT');
  expect(page.getByRole('alert').element().textContent).toContain("Couldn't create the alert");

  const [first, afterConflict, afterEdit] = [...new Set(keys)];
  expect(keys).toEqual([first, first, first, afterConflict, afterEdit]);
  expect(first).toMatch(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/);
});
