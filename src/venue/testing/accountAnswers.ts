import type {
  Clearinghouse,
  Fill,
  OpenOrder,
  PortfolioAnswer,
  SpotBalance,
  VenuePosition,
} from '@contract/venue';

/** Answers as the venue gives them, with the fields of which a test speaks. */

export const sentPosition = (fields: Partial<VenuePosition> = {}): VenuePosition => ({
  coin: 'BTC',
  szi: '0.5',
  entryPx: '90000',
  positionValue: '50000',
  unrealizedPnl: '5000',
  marginUsed: '2500',
  liquidationPx: '70000',
  leverage: { type: 'cross', value: 20 },
  cumFunding: { sinceOpen: '1.5' },
  ...fields,
});

export const sentClearinghouse = (
  positions: readonly VenuePosition[] = [],
  fields: Partial<Clearinghouse> = {},
): Clearinghouse => ({
  marginSummary: { accountValue: '1000', totalRawUsd: '900' },
  crossMarginSummary: { accountValue: '800', totalMarginUsed: '50', totalNtlPos: '500' },
  crossMaintenanceMarginUsed: '25',
  withdrawable: '700',
  assetPositions: positions.map((position) => ({ position })),
  ...fields,
});

export const sentBalance = (fields: Partial<SpotBalance> = {}): SpotBalance => ({
  coin: 'USDC',
  token: 0,
  total: '120.50',
  hold: '20',
  entryNtl: '0',
  ...fields,
});

const curves = { accountValueHistory: [], pnlHistory: [] };

export const SENT_PORTFOLIO: PortfolioAnswer = [
  ['day', curves],
  ['week', curves],
  ['month', curves],
  ['allTime', curves],
];

export const sentOrder = (fields: Partial<OpenOrder> = {}): OpenOrder => ({
  oid: 5_000_000_001,
  coin: 'BTC',
  side: 'B',
  limitPx: '90000',
  sz: '0.5',
  origSz: '2',
  triggerPx: '0.0',
  timestamp: 1_700_000_000_000,
  orderType: 'Limit',
  triggerCondition: 'N/A',
  reduceOnly: false,
  isTrigger: false,
  isPositionTpsl: false,
  tif: 'Gtc',
  cloid: null,
  children: [],
  ...fields,
});

export const sentFill = (fields: Partial<Fill> = {}): Fill => ({
  coin: 'BTC',
  side: 'B',
  px: '90000',
  sz: '0.1',
  time: 1_700_000_000_000,
  startPosition: '0',
  dir: 'Open Long',
  closedPnl: '0',
  fee: '4.05',
  builderFee: '0.9',
  feeToken: 'USDC',
  oid: 5_000_000_001,
  tid: 700_000_000_001,
  crossed: true,
  hash: '0xab',
  ...fields,
});

/** An account that owns something and has never traded. */
export const QUIET_ACCOUNT: Record<string, unknown> = {
  userAbstraction: 'default',
  clearinghouseState: sentClearinghouse(),
  spotClearinghouseState: { balances: [sentBalance()] },
  portfolio: SENT_PORTFOLIO,
  borrowLendUserState: { tokenToState: [], health: 'healthy' },
  frontendOpenOrders: [],
};
