import { useState } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { NETWORKS } from '@/funds/networks/networks';
import type { RailLook } from '@/funds/rail/railView';
import { stage, until } from '@/ui/testStage';
import { AddressArea } from './AddressArea';
import type { Reload } from './useAddressLoad';

const ADDRESS = '0xef41aa3811adc151ace688b4d8d8b74b622e6c61';

beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] }));
afterEach(() => void vi.useRealTimers());

function Area({ look }: { look: RailLook }) {
  const [reloads, setReloads] = useState<Reload[]>([]);
  return (
    <AddressArea
      key={reloads.length}
      look={look}
      readFailure={undefined}
      reload={reloads.at(-1) ?? null}
      onReload={(reload) => setReloads([...reloads, reload])}
      address={look === 'open' ? ADDRESS : ''}
      network={NETWORKS.arbitrum}
      minimum=""
    />
  );
}

const shown = async () => {
  await new Promise(requestAnimationFrame);
  const has = (text: string) => document.body.textContent.includes(text);
  if (has('Tap to reload')) return 'reload';
  return document.querySelector('[role=progressbar]') ? 'skeleton' : 'nothing';
};

/** What stands there at these moments, in milliseconds since the last action. */
async function seenAt(...moments: number[]) {
  const seen = [];
  let now = 0;
  for (const moment of moments) {
    await vi.advanceTimersByTimeAsync(moment - now);
    now = moment;
    seen.push(await shown());
  }
  return seen;
}

test.each(['waiting', 'lost'] as const)(
  'a rail that is %s can be tried again after twelve seconds, and each try has its time',
  async (look) => {
    const screen = await stage(<Area look={look} />);
    expect(await seenAt(0)).toEqual(['nothing']);
    expect(await seenAt(300, 8_000, 11_900)).toEqual(['skeleton', 'skeleton', 'skeleton']);
    expect(await seenAt(200)).toEqual(['reload']);
    await page.getByText('Tap to reload').click();
    await screen.rerender(<Area look="waiting" />);
    expect(await seenAt(0, 7_900, 8_100)).toEqual(['skeleton', 'skeleton', 'reload']);
    await screen.rerender(<Area look="open" />);
    await until(() => expect(document.body.textContent).toContain(ADDRESS));
  },
);

test('a rail that has to catch up is waited for without end', async () => {
  await stage(<Area look="behind" />);
  expect(await seenAt(0, 600_000)).toEqual(['skeleton', 'skeleton']);
});
