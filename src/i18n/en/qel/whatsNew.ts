export const whatsNew = {
  title: "What's New",
  updateReadyTitle: 'Update ready',
  restartBusy: 'Finish the action in progress first, then restart.',
  restartFailed: "Couldn't restart — the update applies the next time you open the app.",
  releases: {
    b53: {
      title: 'Build 53',
      items: [
        'Limit orders can take their price from the best bid or offer with BBO.',
        'Your account overview sits above your positions.',
        'Close all positions by PnL, with one target for the whole account.',
        'Withdraw has a new look and an address book.',
        'New listings have charts, and a notification tells you about them.',
        'The order form explains its options.',
      ],
    },
    b54: {
      title: 'Build 54',
      items: [
        'Conditional orders can open a position when the mark price reaches your price.',
        'Set the size of an order by order size or by initial margin.',
        'Markets has an FX tab.',
        'Charts have more room and show older history.',
        'The bar above the chart is slimmer.',
        'The account overview can be hidden.',
        'Orders and closes are saved on your phone. If an answer is lost, they are checked and tried again.',
      ],
    },
    b55: {
      title: 'Build 55',
      items: [
        'Limit and Market orders are explained with illustrations.',
        'Drag the chart past its first bar.',
        'The chart no longer covers the position list.',
        "Tap a position's name to open its trading page.",
      ],
    },
    b56: {
      title: 'Build 56',
      items: [
        "A market that isn't available in the app says so, and a listing notification opens Markets.",
      ],
    },
    b57: {
      title: 'Build 57',
      items: [
        'Explainers keep one height from tab to tab.',
        'The Mid button no longer covers the limit price.',
      ],
    },
    b58: {
      title: 'Build 58',
      items: ['Explainers are laid out correctly again.'],
    },
    b59: {
      title: 'Build 59',
      items: ['Swipe down anywhere on a sheet to close it.'],
    },
    b60: {
      title: 'Build 60',
      items: [
        'Spot trading is open in beta.',
        'Spot fees, holdings and wallet activity show in the screens you already use.',
      ],
    },
    b61: {
      title: 'Build 61',
      items: ['Pinch to zoom the candle chart.', 'Market stats are no longer cut off.'],
    },
  },
  gotIt: 'Got it',
  restartNow: 'Restart now',
  later: 'Later',
} as const;
