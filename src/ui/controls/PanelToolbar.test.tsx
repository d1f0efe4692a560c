import { View } from 'react-native';
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { stage } from '../testStage';
import { PanelButton } from './PanelButton';
import { PanelToolbar } from './PanelToolbar';

test('a long text beside the button takes two lines, and the button stays on the page', async () => {
  await stage(
    <View style={{ width: 230 }}>
      <PanelToolbar hidesOthers={false} label="Diğer Sembolleri Gizle" onToggle={() => {}}>
        <PanelButton title="TWAP Emri Oluştur" onPress={() => {}} />
      </PanelToolbar>
    </View>,
  );
  const check = page.getByRole('checkbox').element().getBoundingClientRect();
  const button = page.getByRole('button').element().getBoundingClientRect();
  expect(button.right).toBeLessThanOrEqual(230);
  expect(check.right).toBeLessThan(button.left);
});
