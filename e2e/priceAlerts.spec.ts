import { expect, test } from './desk';

test.use({ email: 'ann@example.org' });

test('an alert fires at its price, can be switched, and is made once however bad the network', async ({
  desk,
  page,
  world,
}) => {
  const { button, box } = desk;
  const rowWith = (text: string) => page.getByText(text, { exact: true });
  const alerts = () => world.alerts().map(({ alertType, status }) => `${alertType} ${status}`);

  await test.step('the form begins with the live price, and keeps it', async () => {
    await page.goto('/qelmarket/BTC');
    await button('Price alerts').click();
    await expect(box('Value')).toHaveValue(/^\d+(\.\d)?$/);
    const filled = await box('Value').inputValue();
    world.move('98050');
    await expect(page.getByText(/^≈ \$98,0\d\d$/)).toBeVisible();
    await expect(box('Value')).toHaveValue(filled);
  });

  await test.step('a lost answer and a second tap make one alert', async () => {
    await button('Alert Type: Price reaches').click();
    await page.getByRole('radio', { name: 'Price rises above' }).click();
    await box('Value').click();
    await page.keyboard.type('100000', { delay: 40 });
    // Until it is ended: a browser repeats by itself what was sent over an older connection.
    const outage = world.fail({
      on: 'backend',
      match: { frequency: 'once' },
      reply: 'close',
      times: 0,
    });
    await button('Create Alert').click();
    await desk.hears("Couldn't create the alert — try again.");
    await expect(box('Value')).toHaveValue('100000');
    expect(alerts()).toEqual(['price_rises_above active']);
    world.end(outage);
    await button('Create Alert').dblclick();
    await desk.hears('Alert created');
    await expect(rowWith('Price rises above 100,000')).toBeVisible();
    expect(alerts()).toEqual(['price_rises_above active']);
  });

  await test.step('one that fires every day sleeps after it has fired, the other has ended', async () => {
    await button('Create Alert').click();
    await button('Alert Type: Price reaches').click();
    await page.getByRole('radio', { name: 'Price rises above' }).click();
    await box('Value').fill('100050');
    await button('Frequency: Only Once').click();
    await page.getByRole('radio', { name: 'Once a day' }).click();
    await button('Create Alert').click();
    await expect(rowWith('Price rises above 100,050')).toBeVisible();
    world.move('100100');
    await page.reload();
    await expect(page.getByText('Triggered')).toBeVisible();
    await expect(page.getByText(/^Sleeping until \d\d:\d\d$/)).toBeVisible();
    await expect(page.getByRole('switch')).toHaveCount(1);
  });

  await test.step('an alert is switched off in all lists, unless the backend refuses', async () => {
    const enabled = page.getByRole('switch', { name: 'Alert enabled' });
    await page.goto('/qalerts');
    world.fail({
      on: 'backend',
      match: { enabled: false },
      execute: false,
      reply: { status: 500 },
    });
    await enabled.click();
    await desk.hears("Couldn't update the alert — try again.");
    await expect(enabled).toBeChecked();
    await enabled.click();
    await expect(enabled).not.toBeChecked();
    await expect.poll(alerts).toContain('price_rises_above disabled');
    await page.goto('/qalerts?symbol=BTC');
    await expect(enabled).not.toBeChecked();
  });

  await test.step('an alert is deleted after a question', async () => {
    await button('Delete alert').first().click();
    await desk.inDialog('Delete').click();
    await desk.hears('Alert deleted');
    await expect(button('Delete alert')).toHaveCount(1);
  });
});
