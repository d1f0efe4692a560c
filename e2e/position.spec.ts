import { expect, test } from './desk';

test('a position is opened, earns as the price moves, and is closed', async ({
  desk,
  page,
  world,
}) => {
  await desk.box('Amount').fill('100');
  await desk.button('Buy/Long').click();
  await desk.hears(/^Filled Buy /);
  await expect(desk.button('Positions (1)')).toBeVisible();
  world.move(world.away(10));
  await expect(page.getByText(/^\+\$(9|10)\.\d\d$/)).toBeVisible();
  await desk.ofEach('Close').click();
  await desk.inDialog('Confirm').click();
  await desk.hears('Position closed');
  await expect(desk.button('Positions (0)')).toBeVisible();
  expect(world.posts('order')).toHaveLength(2);
});
