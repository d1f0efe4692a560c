import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { QText } from '../QText';
import { finger, stage } from '../testStage';
import { TabPages } from './TabPages';
import { UnderlineTabs } from './UnderlineTabs';

const TABS = ['One', 'Two', 'Three', 'Four'];

function Tabs() {
  const [active, setActive] = useState(1);
  return (
    <View style={{ height: 400, width: 390 }}>
      <UnderlineTabs tabs={TABS} active={active} onChange={setActive} />
      <TabPages
        tabs={TABS}
        active={active}
        onChange={setActive}
        width={390}
        renderPage={(index) => (
          <ScrollView>
            <QText>Rows of {TABS[index]}</QText>
            <View style={{ height: 600 }} />
            <QText>End of {TABS[index]}</QText>
          </ScrollView>
        )}
      />
    </View>
  );
}

const tab = (name: string) => page.getByRole('button', { name });
const isInView = (name: string) =>
  expect
    .poll(() => page.getByRole('tabpanel', { name }).element().getBoundingClientRect().x)
    .toBe(0);

/** In half a second: a browser throws twice as fast a swipe two pages far. */
async function swipeLeft() {
  await finger.down(350, 200);
  for (let x = 330; x >= 30; x -= 20) await finger.move(x, 200, 32);
  await finger.up();
}

test('tabs and pages stay together, by tap and by swipe', async () => {
  await stage(<Tabs />);
  await isInView('Two');
  await tab('Two').click(); // it is there already: nothing scrolls
  await swipeLeft();
  await isInView('Three');
  await expect.element(tab('Three')).toHaveAttribute('aria-selected', 'true');

  await tab('One').click();
  await isInView('One');
  await expect.element(page.getByText('Rows of One')).toBeVisible();
  await expect.element(tab('One')).toHaveAttribute('aria-selected', 'true');
});

test('a list on a page scrolls to its end', async () => {
  await stage(<Tabs />);
  await finger.down(200, 380);
  for (let y = 360; y >= 60; y -= 20) await finger.move(200, y);
  await finger.up();
  const end = page.getByText('End of Two').element();
  await expect.poll(() => end.getBoundingClientRect().bottom).toBeLessThanOrEqual(400);
});
