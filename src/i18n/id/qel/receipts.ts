import type { LanguageTables } from '../../languageTables';

export const receipts = {
  filled: 'Terisi: {{side}} {{size}} {{base}} @ {{price}}',
  resting: 'Menunggu: {{side}} {{size}} {{base}} @ {{price}}',
  filledPaper: 'Terisi: {{side}} {{size}} {{base}} @ {{price}} (simulasi)',
  conditionalArmedMarket:
    'Order bersyarat terpasang: {{side}} {{size}} {{base}} · pemicu {{trigger}} (Mark) · Market',
  conditionalArmedLimit:
    'Order bersyarat terpasang: {{side}} {{size}} {{base}} · pemicu {{trigger}} (Mark) · Limit {{price}}',
  conditionalFired: 'Order bersyarat terpicu: {{side}} {{size}} {{base}} — order turunan {{child}}',
  childFilled: 'terisi',
  childFilledSize: 'terisi {{size}} {{base}}',
  childFilledSizePrice: 'terisi {{size}} {{base}} @ {{price}}',
  childFilledPrice: 'terisi @ {{price}}',
  childResting: 'menunggu di {{price}}',
  childUnknown: 'belum terlihat — periksa Order Terbuka dan Posisi',
  twapStarted: 'TWAP dimulai: {{side}} {{size}} {{base}} selama {{duration}}',
  twapChecking: 'TWAP belum dikonfirmasi: {{side}} {{size}} {{base}} selama {{duration}}',
  scaledPlaced:
    'Order bertingkat ditempatkan: {{side}} {{size}} {{base}} dalam {{orders}} order dari {{lo}} sampai {{hi}}',
  buy: 'Beli',
  sell: 'Jual',
} satisfies LanguageTables['qel']['receipts'];
