/** How USDC leaves each exchange, step by step. The texts are keys of `qel`. */
export const EXCHANGES = [
  {
    name: 'Binance',
    steps: [
      'deposit.stepOpenBinance',
      'deposit.stepChooseUsdc',
      'deposit.stepPasteAddress',
      'deposit.stepNetworkArbitrumOneArb1',
    ],
    lastStep: 'deposit.stepEnterAmountConfirm',
  },
  {
    name: 'OKX',
    steps: [
      'deposit.stepOpenOkx',
      'deposit.stepChooseUsdcOnChain',
      'deposit.stepPasteAddress',
      'deposit.stepNetworkArbitrumOne',
    ],
    lastStep: 'deposit.stepEnterAmountConfirm',
  },
  {
    name: 'Bybit',
    steps: [
      'deposit.stepOpenBybit',
      'deposit.stepChooseUsdc',
      'deposit.stepPasteAddress',
      'deposit.stepChainTypeArbi',
    ],
    lastStep: 'deposit.stepEnterAmountConfirm',
  },
  {
    name: 'Coinbase',
    steps: [
      'deposit.stepOpenCoinbase',
      'deposit.stepChooseUsdc',
      'deposit.stepPasteAddress',
      'deposit.stepNetworkArbitrum',
    ],
    lastStep: 'deposit.stepEnterAmountSend',
  },
] as const;

export type Exchange = (typeof EXCHANGES)[number];
