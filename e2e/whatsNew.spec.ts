import { expect, test } from './fixtures';
import { signIn } from './signIn';

test('notes greet whoever has used the app before, and once', async ({
  page,
  openApp,
  sandbox,
}) => {
  const seen = () => page.evaluate(() => localStorage.getItem('vorlo.whatsNew.seen.v1'));
  const notes = page.getByText("What's New");
  sandbox.world.flags = { ...sandbox.world.flags, whatsNewRelease: '2026-09-11-b61' };

  await openApp('/');
  await signIn(page, 'new@example.org');
  // The new install has found its release, and has nothing to tell.
  await expect.poll(seen).toBe('{"lastSeenId":"2026-09-11-b61"}');
  await page.reload();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();

  await page.evaluate(() => localStorage.removeItem('vorlo.whatsNew.seen.v1'));
  await page.reload();
  await expect(notes).toBeVisible();
  await page.getByRole('button', { name: 'Got it' }).click();
  await expect(notes).toBeHidden();
  await expect.poll(seen).toContain('2026-09-11-b61');
});
