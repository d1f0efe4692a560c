/*
 * Mounts the whole showcase in a browser and walks through its phases by pressing the tabs. It
 * checks that the button of the sheet example keeps its place, and then that slot, measured place
 * and real content of each surface have one height.
 */
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { press, stage, takePictures } from '@/ui/testStage';
import { SHOWCASE_PHASES } from './samples';
import { StatesShowcase } from './StatesShowcase';
import { SURFACES } from './surfaces';

// useRouter returns undefined here, so the page is mounted without a navigator.
vi.mock('expo-router', () => ({ useRouter: vi.fn() }));

test('nothing moves when a load goes from one phase to the next', async () => {
  await stage(<StatesShowcase />);
  const status = page.getByTestId('showcase-sheetstatus');
  const place = (element: Element) => element.getBoundingClientRect().top;

  const places = new Set<number>();
  for (const phase of SHOWCASE_PHASES) {
    await press(page.getByRole('button', { name: phase, exact: true }));
    const button = status.getByRole('button', { name: /^Confirm/ });
    // Taken from the top of the block, so that shifts further up the page do not count.
    places.add(place(button.element()) - place(status.element()));
    await takePictures(phase);
  }
  expect([...places]).toHaveLength(1);

  // A slot is as high as its skeleton, and as what the skeleton stands for.
  const heights = () => page.getByTestId(/-heights$/).elements();
  // Without this count, a surface that lost its line would go unnoticed by the loop.
  expect(heights()).toHaveLength(SURFACES.length);
  for (const line of heights()) {
    // \1 repeats the first number, so 240, 240, 240 passes and 240, 241, 240 does not. Polling
    // gives the layout time to replace the dashes.
    await expect.poll(() => line.textContent).toMatch(/^slot ([\d.]+) pt · measured \1 · real \1$/);
  }
});
