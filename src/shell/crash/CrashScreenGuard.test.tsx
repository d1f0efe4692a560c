import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-react';
import { AccentButton } from '@/ui/controls/AccentButton';
import { CrashScreenGuard } from './CrashScreenGuard';

vi.mock('@/core/reports/reports', () => ({ reportError: vi.fn(), reportDiag: vi.fn() }));
vi.mock('@/ui/controls/AccentButton', { spy: true });

const retry = vi.fn();
const restart = vi.fn();

beforeEach(() => {
  vi.clearAllMocks();
  vi.spyOn(console, 'error').mockImplementation(() => {});
});

test('a crash screen that breaks too leaves a plain one, and both its buttons work', async () => {
  vi.mocked(AccentButton).mockImplementation(() => {
    throw new Error('The component kit is what broke.');
  });
  await render(<CrashScreenGuard retry={retry} restart={restart} />);
  await page.getByRole('button', { name: 'Try again' }).click();
  await page.getByRole('button', { name: 'Restart app' }).click();
  expect(retry).toHaveBeenCalledOnce();
  expect(restart).toHaveBeenCalledOnce();
});
