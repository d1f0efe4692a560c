import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { stage } from '@/ui/testStage';
import { AssetActions } from './AssetActions';

test('"Withdraw" stays under the thumb, whatever turns out to be offered beside it', async () => {
  const offers = [
    { hasEarn: undefined, onTransfer: undefined },
    { hasEarn: false, onTransfer: undefined },
    { hasEarn: false, onTransfer: null },
    { hasEarn: false, onTransfer: () => {} },
    { hasEarn: true, onTransfer: null },
  ];
  const actions = (offer: (typeof offers)[number]) => (
    <AssetActions onDeposit={() => {}} {...offer} />
  );
  const { rerender } = await stage(actions(offers[0]!));
  const places = new Set<number>();
  for (const offer of offers) {
    await rerender(actions(offer));
    const withdraw = page.getByRole('button', { name: 'Withdraw' }).element();
    places.add(withdraw.getBoundingClientRect().x);
  }
  expect(places.size).toBe(1);
});
