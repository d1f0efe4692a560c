import { i18n } from '@/i18n/translator';
import { tables } from '@/i18n/vi/tables';
import { Desk, expect, test } from './desk';
import { keepOnDevice } from './fixtures';

test.use({ locale: 'vi-VN' });

i18n.store.data.vi = tables;
const vi = i18n.getFixedT('vi');

test('who speaks Vietnamese signs in, buys and closes', async ({ openApp, page, world }) => {
  await keepOnDevice(page, { 'vorlo.pushAsk.order.v1': 'asked' });
  const desk = new Desk(page);
  await desk.listen();
  await openApp();
  await desk.button(vi('qel:auth.continueWithEmail')).click();
  await page.getByLabel(vi('qel:auth.emailAddress')).fill('ann@example.org');
  await page.keyboard.press('Enter');
  await page.getByLabel(vi('qel:auth.verificationCode')).fill('123456');
  await desk.tab(vi('qel:home.tabTrade')).click();

  await desk.box(vi('qel:orderForm.amount')).fill('100');
  await desk.button(vi('qel:orderForm.buyLong')).click();
  await expect(desk.button(vi('qel:terminal.positionsTab', { count: 1 }))).toBeVisible();
  await desk.ofEach(vi('qel:terminal.close')).click();
  await desk.inDialog(vi('qel:sheets.confirm')).click();
  await desk.hears(vi('qel:close.closedToast'));
  await expect(desk.button(vi('qel:terminal.positionsTab', { count: 0 }))).toBeVisible();
  expect(world.posts('order')).toHaveLength(2);
});
