import type { NotificationRecord } from '@contract/backend';

/** What preview builds list. */
export const NOTIFICATION_FIXTURES: NotificationRecord[] = [
  {
    id: 'n-margin-warning',
    type: 'risk.margin_warning',
    title: 'Margin is running low',
    body: 'Most of your margin is in use. Add funds or close a position.',
    data: { deeplink: '/qfutures' },
    read: false,
    createdAt: '2026-08-27T05:58:00Z',
  },
  {
    id: 'n-filled-btc',
    type: 'trade.filled',
    title: 'Order filled',
    body: 'Your BTC long is open.',
    data: { deeplink: '/qelmarket/BTC', symbol: 'BTC' },
    read: false,
    createdAt: '2026-08-27T04:12:00Z',
  },
  {
    id: 'n-deposit-credited',
    type: 'money.deposit_credited',
    title: 'Deposit received',
    body: '250 USDC is ready to trade.',
    data: { deeplink: '/qassets' },
    read: false,
    createdAt: '2026-08-26T18:30:00Z',
  },
  {
    id: 'n-closed-eth',
    type: 'trade.position_closed',
    title: 'Position closed',
    body: 'Your ETH short was closed with a profit.',
    data: { deeplink: '/qelmarket/ETH', symbol: 'ETH' },
    read: true,
    createdAt: '2026-08-26T09:05:00Z',
  },
  {
    id: 'n-delist-skhx',
    type: 'market.delisting',
    title: 'SKHX will be delisted',
    body: 'Close your positions before trading ends.',
    data: { deeplink: '/qelmarket/xyz:SKHX', symbol: 'xyz:SKHX' },
    read: true,
    createdAt: '2026-08-25T12:00:00Z',
  },
  {
    id: 'n-announce',
    type: 'custom.announcement',
    title: 'Welcome to Vorlo',
    body: 'Your news will appear here.',
    data: { deeplink: '/qhome' },
    read: true,
    createdAt: '2026-08-24T09:00:00Z',
  },
];
