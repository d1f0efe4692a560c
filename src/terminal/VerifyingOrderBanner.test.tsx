import { View } from 'react-native';
import { afterEach, expect, test } from 'vitest';
import { page } from 'vitest/browser';
import type { DurableOrderIntent } from '@/execution/intents/orderIntent';
import { tables } from '@/i18n/tr/tables';
import { i18n } from '@/i18n/translator';
import { createTerminalToast } from '@/trade/toast/createTerminalToast';
import { stage } from '@/ui/testStage';
import { PendingIntentBanner } from './VerifyingOrderBanner';

afterEach(() => i18n.changeLanguage('en'));

test('an order in doubt is told in two lines, also in long words and while it is looked up', async () => {
  i18n.store.data.tr = tables;
  const intent = {
    pending: {} as DurableOrderIntent,
    recheck: () => new Promise<never>(() => {}),
  };
  await stage(
    <View style={{ width: 360, height: 640 }}>
      <PendingIntentBanner
        kind="Order"
        intent={intent}
        toast={createTerminalToast()}
        onFound={() => {}}
      />
    </View>,
  );
  await i18n.changeLanguage('tr');
  const banner = page.getByRole('button', { name: /^Emriniz kontrol ediliyor/ });
  const height = () => banner.element().getBoundingClientRect().height;
  await expect.element(banner).toBeEnabled();
  expect(height()).toBeLessThan(50);
  await banner.click();
  await expect.element(banner).toBeDisabled();
  expect(height()).toBeLessThan(50);
});
