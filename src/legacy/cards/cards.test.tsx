import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { api } from '@/core/backend/api';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { queryClient } from '@/core/cache/queryClient';
import type { PositionPreview } from '@/positions/previews/positionPreview';
import { stage, takePictures } from '@/ui/testStage';
import { colors } from '@/ui/tokens';
import { DepositFundsButton } from './DepositFundsButton';
import { DepositPill } from './DepositPill';
import { MarginPill } from './MarginPill';
import { PnLText } from './PnLText';
import { PositionPreviewCard } from './PositionPreviewCard';
import { RiskPill } from './RiskPill';
import { SectionHeader } from './SectionHeader';

const nothing = () => {};

const BARE: PositionPreview = {
  id: 'bare',
  symbol: 'BTC',
  side: 'short',
  unrealizedPnl: 0,
  notional: 50,
  marginLevel: 'healthy',
  stopsNeedConfirmation: false,
};

const FULL: PositionPreview = {
  ...BARE,
  id: 'full',
  symbol: 'xyz:SUPERLONGNAMEDMARKET',
  side: 'long',
  leverage: 40,
  unrealizedPnl: -1_234_567.89,
  pnlPct: -104.25,
  notional: 98_765_432,
  liquidationPrice: 61_234.5,
  fundingRate: -0.0001,
  marginLevel: 'danger',
  takeProfit: 123_456.7,
  stopLoss: 60_000,
  stopsNeedConfirmation: true,
};

beforeEach(() => {
  queryClient.clear();
  const markets = [{ symbol: 'kPEPE', szDecimals: 0, price: '0.0098' }];
  vi.spyOn(api, 'GET').mockResolvedValue({ data: markets, response: new Response() } as never);
});

const show = (children: ReactNode) =>
  stage(
    <AppQueryProvider>
      <ScrollView
        style={{ backgroundColor: colors.bg.base }}
        contentContainerStyle={{ padding: 16, gap: 12 }}
      >
        {children}
      </ScrollView>
    </AppQueryProvider>,
  );

const text = (content: string) => page.getByText(content, { exact: true });

test('a position with everything, one with nothing known, and the small cards', async () => {
  await show(
    <>
      <SectionHeader title="Positions" right={<MarginPill level="caution" />} />
      <View>
        <PositionPreviewCard position={FULL} onPress={nothing} />
        <PositionPreviewCard position={BARE} onPress={nothing} />
        <PositionPreviewCard position={{ ...FULL, copiedFrom: 'ann' }} onPress={nothing} isLast />
      </View>
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 8 }}>
        <MarginPill level="healthy" />
        <MarginPill level="danger" label="0.04% from liquidation" />
        <RiskPill level="low" />
        <RiskPill level="high" />
      </View>
      <PnLText value="1234.5" size="heading" />
      <PnLText value={-0.004} />
      <DepositPill />
      <DepositFundsButton />
    </>,
  );
  await expect.element(text('+$1,234.50')).toBeVisible();
  await takePictures('cards');
  expect(text('−$0.00').all()).toEqual([]);
  // Funding is no loss, whatever its sign.
  const funding = text('−0.01% / 1h').first();
  await expect.element(funding).toHaveStyle({ color: colors.pnl.profit });
  await expect.element(page.getByRole('img', { name: 'Near liquidation' }).first()).toBeVisible();
  await expect.element(text('SHORT')).toBeVisible();
  // The leader's stops are not the follower's.
  expect(text('Stop loss').all()).toHaveLength(1);
  await expect.element(page.getByLabelText('Copying ann')).toBeVisible();
});

test('the prices of a cheap coin have the decimals of its market', async () => {
  const prices = { liquidationPrice: 0.0098, stopLoss: 0.000047 };
  await show(
    <PositionPreviewCard position={{ ...BARE, symbol: 'kPEPE', ...prices }} onPress={nothing} />,
  );
  await expect.element(text('$0.009800')).toBeVisible();
  await expect.element(text('$0.000047')).toBeVisible();
  await expect.element(text('Not set')).toBeVisible();
});
