import { expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { QUIET_ACCOUNT } from '../testing/accountAnswers';
import { useHlUnifiedMargin } from './balances/useHlUnifiedMargin';

function Available({ dexes }: { dexes: readonly string[] }) {
  const { balances } = useHlUnifiedMargin('0xC', dexes);
  return <p>{balances.available ?? 'unknown'}</p>;
}

test('on a slow network the balance stays when the list of dexes arrives', async () => {
  let isSlow = false;
  vi.stubGlobal('fetch', async (_: string, { body }: { body: string }) => {
    if (isSlow) await new Promise(() => {});
    const { type } = JSON.parse(body) as { type: string };
    return Response.json(type === 'userAbstraction' ? 'unifiedAccount' : QUIET_ACCOUNT[type]);
  });
  const screen = await render(<Available dexes={[]} />);
  await expect.element(screen.getByText('100.5')).toBeVisible();
  isSlow = true;
  await screen.rerender(<Available dexes={['xyz']} />);
  await expect.element(screen.getByText('100.5')).toBeVisible();
  vi.unstubAllGlobals();
});
