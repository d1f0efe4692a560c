import { expect, type Page } from '@playwright/test';
import type { TestWorld } from './world';

/** Through the form, as a person does it. The page has to be open at the sign-in. */
export async function signIn(page: Page, email = 'trader@x.test') {
  await enterEmail(page, email);
  await page.getByLabel('Verification code').fill('123456');
  await page.waitForURL('**/qhome');
}

/**
 * The same, until the backend knows the wallet: before that it lists no positions and orders, and is
 * asked again ten seconds later.
 */
export async function signInForLists(page: Page, email: string, world: TestWorld) {
  await signIn(page, email);
  await expect.poll(() => world.user.wallet).toBe(world.address);
}

export async function enterEmail(page: Page, email: string) {
  await page.getByRole('button', { name: 'Continue with email' }).click();
  await page.getByLabel('Email address').fill(email);
  await page.getByLabel('Email address').press('Enter');
}

export async function signOut(page: Page) {
  await page.goto('/account');
  await tapSignOut(page);
}

/** From a tab, and without a reload on the way, which would forget everything by itself. */
export async function signOutInApp(page: Page) {
  await page.getByRole('tab', { name: 'Home' }).click();
  await page.getByRole('button', { name: 'Account' }).click();
  await tapSignOut(page);
}

/** On the account page, which asks first. */
export async function tapSignOut(page: Page) {
  await page.getByRole('button', { name: 'Sign out' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Sign out' }).click();
  await page.waitForURL('**/welcome');
}
